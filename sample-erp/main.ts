/** Builds the app and serves it with the sample ERP. Settings: PORT, SAMPLE_ROWS, ERP_URL. */
import type { AddressInfo } from 'node:net';
import { networkInterfaces } from 'node:os';
import { fileURLToPath } from 'node:url';
import { build, noteServer } from '../scripts/steps.mjs';
import { createServer } from './server';

const { PORT, SAMPLE_ROWS, ERP_URL } = process.env;
const port = Number(PORT || 8080);
if (ERP_URL && !/^https?:/.test(ERP_URL)) {
  console.error(`ERP_URL begins with http:// or https://, unlike "${ERP_URL}"`);
  process.exit(1);
}

/** Who has the port has the folder: a second server leaves the app of the first alone. */
const appDir = fileURLToPath(new URL(`../.cache/app-${port}`, import.meta.url));
const server = createServer({ rows: Number(SAMPLE_ROWS || 0), appDir, erpUrl: ERP_URL });

/** Those at which other phones in the network reach this machine. */
const networkAddresses = Object.values(networkInterfaces())
  .flatMap(addresses => addresses ?? [])
  .filter(({ family, internal }) => family === 'IPv4' && !internal)
  .map(({ address }) => address);

try {
  await server.listen({ port, host: '0.0.0.0' });
  if (!build(appDir)) process.exit(1);
  const { port: given } = server.server.address() as AddressInfo;
  noteServer(`http://localhost:${given}`);
  console.log(`\n  The app is ready: http://localhost:${given}/`);
  for (const address of networkAddresses) console.log(`  On phones in this network: http://${address}:${given}/`);
  console.log(ERP_URL ? `  Calls go to the ERP at ${ERP_URL}\n` : '  Sign in as demo with the password demo\n');
} catch (error) {
  const taken = (error as NodeJS.ErrnoException).code === 'EADDRINUSE';
  console.error(taken ? `Port ${port} is in use: choose another with PORT=8081 npm start` : error);
  process.exit(1);
}
