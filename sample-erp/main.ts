/** Serves the built app with the sample ERP. Settings: PORT, SAMPLE_ROWS, ERP_URL. */
import type { AddressInfo } from 'node:net';
import { fileURLToPath } from 'node:url';
import { createServer } from './server';

const { PORT, SAMPLE_ROWS, ERP_URL } = process.env;
const port = Number(PORT || 8080);

const server = createServer({
  rows: Number(SAMPLE_ROWS || 0),
  appDir: fileURLToPath(new URL('../dist', import.meta.url)),
  erpUrl: ERP_URL,
});

try {
  await server.listen({ port, host: '0.0.0.0' });
  const address = server.server.address() as AddressInfo;
  console.log(`\n  The app is ready: http://localhost:${address.port}/`);
  console.log(ERP_URL ? `  Calls go to the ERP at ${ERP_URL}\n` : '  Sign in as demo with the password demo\n');
} catch (error) {
  const taken = (error as NodeJS.ErrnoException).code === 'EADDRINUSE';
  console.error(taken ? `Port ${port} is in use: choose another with PORT=8081 npm start` : error);
  process.exit(1);
}
