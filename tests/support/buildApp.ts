/*
 * Builds the app, then the app with the fixture pages, and throws when either fails.
 */
import { build } from '../../scripts/steps.mjs';
import { appDir, fixturesDir } from './app';

export default function buildApp() {
  if (!build(appDir)) throw new Error('The app could not be built.');
  if (!build(fixturesDir, 'tests/fixtures')) throw new Error('The fixture pages could not be built.');
}
