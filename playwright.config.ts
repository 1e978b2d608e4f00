import { defineConfig } from '@playwright/test';
import { findChromium } from './tools/chromium.ts';

// The demo store's today is the browser's.
const timezoneId = 'America/Sao_Paulo';
process.env['TZ'] = timezoneId;

export default defineConfig({
  testDir: 'e2e',
  fullyParallel: true,
  forbidOnly: Boolean(process.env['CI']),
  workers: 4,
  reporter: 'list',
  // Machines are slow or busy at times; a test that passes waits for none of this.
  timeout: 240_000,
  expect: { timeout: 60_000 },
  // A trace doubles the time of every test: `--trace on` makes one.
  use: {
    actionTimeout: 60_000,
    locale: 'pt-BR',
    timezoneId,
    launchOptions: { executablePath: findChromium() },
  },
  projects: [
    { name: 'phone', testIgnore: /\.wide\.spec\.ts$/, use: { viewport: { width: 390, height: 844 }, hasTouch: true } },
    { name: 'wide', use: { viewport: { width: 1280, height: 800 } }, testMatch: /\.(wide|both)\.spec\.ts$/ },
  ],
});
