/** npm start: installs and builds what is missing, then serves the app with the sample ERP. */
import { build, install, startTypeScript } from './steps.mjs';

if (!install() || !build()) process.exit(1);

const server = startTypeScript('sample-erp/main.ts');
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => server.kill(signal));
server.on('exit', code => process.exit(code ?? 0));
