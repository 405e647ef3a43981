/** The control kinds: each folder in controls/ declares one under its own name. */
import type { controlKind } from './types';

const files = import.meta.glob<controlKind>('./controls/*/index.ts', { eager: true, import: 'default' });

const kinds = new Map(Object.entries(files).map(([path, kind]) => [path.split('/')[2]!, kind]));
export const findKind = (tag: string) => kinds.get(tag);
