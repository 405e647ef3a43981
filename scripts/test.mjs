/** npm test: every check of the project on a fresh clone. All of them run; the exit code is 1 when one fails. */
import { spawn } from 'node:child_process';
import { build, install, installBrowser, root, run } from './steps.mjs';

if (!install()) process.exit(1);

const results = [];
function note(name, passed) {
  results.push({ name, passed });
  console.log(`${passed ? '✓' : '✗'} ${name}`);
  return passed;
}

/** Runs a script of package.json beside others: its output is shown whole, and only when it fails. */
function check(name) {
  return new Promise(resolve => {
    const child = spawn('npm', ['run', '--silent', name], { cwd: root, shell: process.platform === 'win32' });
    let output = '';
    for (const stream of [child.stdout, child.stderr]) stream.on('data', text => (output += text));
    child.on('close', code => {
      if (code !== 0) console.log(output);
      resolve(note(name, code === 0));
    });
  });
}

await Promise.all(['types', 'lint', 'format'].map(check));
note('unit', run('npm', ['run', '--silent', 'unit']) === 0);
if (note('build', build()))
  note('browser', (await installBrowser()) && run('npm', ['run', '--silent', 'browser']) === 0);

const failed = results.filter(({ passed }) => !passed);
if (failed.length) console.log(`\nFailed: ${failed.map(({ name }) => name).join(', ')}`);
console.log(`\nSteps: ${results.length - failed.length} passed, ${failed.length} failed`);
process.exit(failed.length ? 1 : 0);
