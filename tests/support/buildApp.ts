import { build } from '../../scripts/steps.mjs';
import { appDir } from './app';

export default function buildApp() {
  if (!build(appDir)) throw new Error('The app could not be built.');
}
