// Work with live reload: the page and the bank start anew whenever one of their files changes.
import './pictures.mjs';
import { start } from './run.mjs';

const port = Number(process.env['PORT'] || 8100);
const bankPort = port + 1;

const bank = start('node', ['--watch', '--watch-preserve-output', 'bank/main.ts'], {
  stdio: ['ignore', 'ignore', 'inherit'], // it would name its own address, which is not the one to open
  env: { PORT: String(bankPort) },
});
const page = start('ng', ['serve', '--port', String(port), '--proxy-config', 'tools/dev-proxy.mjs'], {
  stdio: 'inherit',
  env: { BANK: `http://127.0.0.1:${bankPort}`, PORT: undefined },
});

const end = () => [bank, page].forEach((child) => child.kill());
for (const child of [bank, page]) child.on('exit', end);
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, end);
