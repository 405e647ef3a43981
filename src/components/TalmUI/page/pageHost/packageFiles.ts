/** The pages outside the main package. Home and the login start without this long table. */
import type { PageFile } from './pageFiles';

export const packageFiles = import.meta.glob<PageFile>([
  '/src/{subPackage,subPackageB,subPackageC,subPackageD}/**/*.vue',
  '!**/parts/**',
]);
