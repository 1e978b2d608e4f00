import { defineConfig } from '@playwright/test';
import { findBrowser } from './tools/chromium.ts';

// The demo store runs in Node, the app in a browser. Both need the same time zone, or their "today" would differ.
const timezoneId = 'America/Sao_Paulo';
process.env['TZ'] = timezoneId;

const phone = { viewport: { width: 390, height: 844 }, hasTouch: true };

export default defineConfig({
  testDir: 'e2e',
  fullyParallel: true,
  forbidOnly: Boolean(process.env['CI']),
  workers: 4,
  reporter: 'list',
  // Long limits, for slow or busy machines.
  timeout: 240_000,
  expect: { timeout: 60_000 },
  // No `trace`, because it doubles the time of every test. Use `--trace on` where you need a trace.
  use: {
    actionTimeout: 60_000,
    locale: 'pt-BR',
    timezoneId,
    launchOptions: findBrowser(),
  },
  projects: [
    { name: 'phone', testIgnore: /\.wide\.spec\.ts$/, use: phone },
    { name: 'older iPhone', testMatch: /back-and-forward\.spec\.ts$/, use: phone },
    { name: 'wide', use: { viewport: { width: 1280, height: 800 } }, testMatch: /\.(wide|both)\.spec\.ts$/ },
  ],
});
