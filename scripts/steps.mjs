/** What start, test and the measurements need first: the packages, the built app and a browser. Node's own modules only. */
import { spawn, spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import {
  accessSync,
  constants,
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  statSync,
  writeFileSync,
} from 'node:fs';
import { delimiter, dirname, join, resolve } from 'node:path';
import { fileURLToPath } from 'node:url';

export const root = fileURLToPath(new URL('..', import.meta.url));

/** Runs a program in the project with its output shown. Gives its exit code. */
export function run(command, args = [], env = {}) {
  // npm and npx are command files on Windows, which only a shell starts.
  const shell = process.platform === 'win32';
  const ended = spawnSync(command, args, { cwd: root, stdio: 'inherit', shell, env: { ...process.env, ...env } });
  if (ended.error) console.error(ended.error.message);
  return ended.status ?? 1;
}

/** Starts Node with TypeScript on a file of the project. */
export function startTypeScript(file, options = {}) {
  return spawn(process.execPath, ['--import', 'tsx', file], { cwd: root, stdio: 'inherit', ...options });
}

const lockedPackages = file => JSON.parse(readFileSync(join(root, file), 'utf8')).packages;

/** Whether node_modules holds what the lock file names; packages for other machines may be absent. */
function isInstalled() {
  try {
    const there = lockedPackages('node_modules/.package-lock.json');
    return Object.entries(lockedPackages('package-lock.json')).every(
      ([path, { version, optional }]) => !path || there[path]?.version === version || (optional && !there[path]),
    );
  } catch {
    return false;
  }
}

export function install() {
  if (isInstalled()) return true;
  console.log('Installing packages …');
  return run('npm', ['ci', '--include=dev', '--no-audit', '--no-fund', '--loglevel=error']) === 0;
}

function newestChange(path) {
  const stat = statSync(path, { throwIfNoEntry: false });
  if (!stat) return 0;
  if (!stat.isDirectory()) return stat.mtimeMs;
  return readdirSync(path).reduce((newest, name) => Math.max(newest, newestChange(join(path, name))), stat.mtimeMs);
}

const readText = path => (existsSync(path) ? readFileSync(path, 'utf8') : '');

/** Tells the settings of one trial from those of another. A built app names it in its page. */
export function settingsMark() {
  const given = Object.entries(process.env).filter(([name]) => name.startsWith('VITE_'));
  return createHash('sha256').update(JSON.stringify(given.sort())).digest('hex').slice(0, 12);
}

/** Where the app is built to be tried: `dist` holds the one that the company serves and packs. */
export const triedApp = join(root, '.cache/app');

const addressFile = join(root, '.cache/address');

/** `npm start` leaves its address for `npm run dev`. */
export function noteServer(address) {
  mkdirSync(dirname(addressFile), { recursive: true });
  writeFileSync(addressFile, address);
}

export const runningServer = () => readText(addressFile) || 'http://localhost:8080';

/**
 * Builds the app when its folder is missing, older than what it is made from, or made with other settings; a folder of
 * fixtures has its own config.
 */
export function build(folder = triedApp, fixtures = '') {
  const config = join(fixtures, 'vite.config.ts');
  const sources = ['src', 'public', 'index.html', 'vite.config.ts', 'package-lock.json', fixtures || config];
  const built = newestChange(resolve(root, folder, 'index.html'));
  const isCurrent = built && readText(resolve(root, folder, 'index.html')).includes(settingsMark());
  if (isCurrent && sources.every(path => newestChange(join(root, path)) <= built)) return true;
  console.log('Building the app …');
  const options = ['--mode', 'trial', '--config', config, '--logLevel', 'warn', '--emptyOutDir', '--outDir', folder];
  // Vite refuses a second build beside the first one, although each has a folder of its own.
  return run('npm', ['run', '--silent', 'build', '--', ...options, '--bypass-lock']) === 0;
}

const browserNames = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome'];

function onPath(name) {
  for (const folder of (process.env.PATH ?? '').split(delimiter)) {
    const file = join(folder, name);
    try {
      accessSync(file, constants.X_OK);
      return file;
    } catch {
      // Not in this folder.
    }
  }
}

/** The browser at CHROME_PATH or on the PATH; without one, Playwright looks for its own. */
export function findBrowser() {
  return process.env.CHROME_PATH || browserNames.map(onPath).find(Boolean);
}

export async function installBrowser() {
  if (findBrowser()) return true;
  const { chromium } = await import('@playwright/test');
  if (existsSync(chromium.executablePath())) return true;
  console.log('Installing Chromium …');
  if (process.getuid?.() === 0 && onPath('apt-get')) {
    const quiet = { DEBIAN_FRONTEND: 'noninteractive' };
    if (run('apt-get', ['update', '-qq'], quiet) !== 0) return false;
    return run('apt-get', ['install', '-y', '-qq', 'chromium', 'fonts-noto-cjk'], quiet) === 0;
  }
  return run('npx', ['playwright', 'install', 'chromium']) === 0;
}
