import { defineConfig } from '@playwright/test';
import { findTestBrowser } from './tools/chromium.mjs';

// Each run has a port of its own, so two can go on side by side; the workers inherit it.
const port = (process.env['TEST_PORT'] ??= String(10_000 + (process.pid % 10_000)));
const address = `http://localhost:${port}`;
// The same with the pages on which building blocks are tried, for the journeys that need one.
const workshopPort = String(Number(port) + 10_000);
const workshop = `http://localhost:${workshopPort}`;
// ONE_BUILD=1 runs all journeys on the workshop's build, which saves a build while you work on them.
const oneBuild = !!process.env['ONE_BUILD'];

/** Builds what has changed, so a single journey never runs against an old application. */
const server = (url: string, env: Record<string, string>) =>
  ({ command: 'node tools/start.mjs', url, env, timeout: 400_000, stdout: 'ignore' }) as const;

export default defineConfig({
  testDir: 'e2e',
  fullyParallel: true,
  workers: 8,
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
    // Recording traces doubles the processor time: ask for one with `--trace on`.
    screenshot: 'only-on-failure',
    launchOptions: { executablePath: findTestBrowser() },
  },
  projects: [
    { name: 'app', testIgnore: 'e2e/workshop/**', use: { baseURL: oneBuild ? workshop : address } },
    { name: 'workshop', testDir: 'e2e/workshop', use: { baseURL: workshop } },
  ],
  webServer: [
    ...(oneBuild ? [] : [server(address, { PORT: port })]),
    server(workshop, { PORT: workshopPort, WORKSHOP: '1' }),
  ],
});
