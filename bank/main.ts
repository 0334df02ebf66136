import { serve } from '@hono/node-server';
import { operations } from './areas.ts';
import { applicationIsBuilt, createServer } from './server/server.ts';

const port = Number(process.env['PORT'] || 8100);
// Whoever reaches the bank can read every request and OTP, so only this machine may, unless HOST says otherwise.
const hostname = process.env['HOST'] || '127.0.0.1';

const server = serve({ fetch: createServer(operations).fetch, port, hostname }, () => {
  const what = applicationIsBuilt() ? 'Your bank is open' : 'The bank is open (its application is not built yet)';
  console.log(`${what}: http://localhost:${port}`);
});

server.on('error', (error: NodeJS.ErrnoException) => {
  if (error.code !== 'EADDRINUSE') throw error;
  console.error(`Port ${port} is taken. Choose another one, for example: PORT=${port + 1} npm start`);
  process.exitCode = 1;
});
