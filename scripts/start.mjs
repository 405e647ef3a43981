/** npm start: installs what is missing, then serves the app with the sample ERP. */
import { install, startTypeScript } from './steps.mjs';

if (!install()) process.exit(1);

const server = startTypeScript('sample-erp/main.ts');
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => server.kill(signal));
server.on('exit', code => process.exit(code ?? 0));
