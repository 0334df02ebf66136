import { defineConfig } from '@playwright/test';
import { findChromium } from './tools/chromium.mjs';

// Each run has a port of its own, so two can go on side by side; the workers inherit it.
const port = (process.env['TEST_PORT'] ??= String(20000 + (process.pid % 20000)));
const address = `http://localhost:${port}`;
// The same with the pages on which building blocks are tried, for the journeys that need one.
const workshopPort = String(Number(port) + 20_000);
const workshop = `http://localhost:${workshopPort}`;
const onBenches = [
  'closing.spec.ts',
  'debit.spec.ts',
  'accounts-by-group.spec.ts',
  'settings-unopened.spec.ts',
  'transfer-forms.spec.ts',
];

export default defineConfig({
  testDir: 'e2e',
  fullyParallel: true,
  workers: 6,
  // A busy machine is slow, not wrong.
  timeout: 150_000,
  expect: { timeout: 20_000 },
  forbidOnly: !!process.env['CI'],
  reporter: 'list',
  use: {
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    locale: 'en-IN',
    geolocation: { latitude: 18.5204, longitude: 73.8567 },
    permissions: ['geolocation'],
    trace: 'retain-on-failure',
    screenshot: 'only-on-failure',
    launchOptions: { executablePath: findChromium() },
  },
  projects: [
    { name: 'app', testIgnore: onBenches, use: { baseURL: address } },
    { name: 'workshop', testMatch: onBenches, use: { baseURL: workshop } },
  ],
  // Builds what has changed, so a single journey never runs against an old application.
  webServer: [
    { command: 'node tools/start.mjs', url: address, env: { PORT: port }, timeout: 180_000, stdout: 'ignore' },
    {
      command: 'node tools/start.mjs',
      url: workshop,
      env: { PORT: workshopPort, WORKSHOP: '1' },
      timeout: 180_000,
      stdout: 'ignore',
    },
  ],
});
