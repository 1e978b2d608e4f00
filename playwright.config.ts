import { defineConfig } from '@playwright/test';

export default defineConfig({
  testDir: 'e2e',
  fullyParallel: true,
  forbidOnly: Boolean(process.env['CI']),
  workers: 4,
  reporter: 'list',
  timeout: 30_000,
  expect: { timeout: 7_000 },
  // A trace doubles the time of every test: `--trace on` makes one.
  use: { actionTimeout: 6000, locale: 'pt-BR', timezoneId: 'America/Sao_Paulo' },
  projects: [
    { name: 'phone', testIgnore: /\.wide\.spec\.ts$/, use: { viewport: { width: 390, height: 844 }, hasTouch: true } },
    { name: 'wide', use: { viewport: { width: 1280, height: 800 } }, testMatch: /\.(wide|both)\.spec\.ts$/ },
  ],
});
