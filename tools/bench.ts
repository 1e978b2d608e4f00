/** Builds the app, opens it against the demo store and prints how fast it is: at full speed, and with the processor slowed down. */
import { spawnSync } from 'node:child_process';
import type { AddressInfo } from 'node:net';
import { chromium, type Page } from '@playwright/test';
import { criarLoja } from '../demo-store/loja.ts';
import { serve } from '../e2e/site.ts';
import { findChromium } from './chromium.ts';

/** The offer with the most products. */
const LISTING = '/oferta/festival-do-sabor';
const PAGES = 15;
const SLOWDOWN = 4;

if (spawnSync('node tools/build.ts', { shell: true, stdio: 'inherit' }).status !== 0) process.exit(1);

const loja = criarLoja();
await loja.http.listen({ host: '127.0.0.1', port: 0 });
const app = await serve('dist', { compress: true });
const store = (loja.http.server.address() as AddressInfo).port;
const executablePath = findChromium();
const browser = await chromium.launch({
  ...(executablePath && { executablePath }),
  args: [
    `--host-resolver-rules=MAP localhost:4400 127.0.0.1:${store}, MAP ws.localhost:4400 127.0.0.1:${store}, MAP localhost:80 127.0.0.1:${app.port}`,
  ],
});

try {
  const full = await measure(1);
  const slow = await measure(SLOWDOWN);
  console.table(
    Object.fromEntries(
      Object.entries(full).map(([name, value]) => [
        name,
        { 'full speed': value, [`${SLOWDOWN} times slower`]: slow[name] },
      ]),
    ),
  );
} finally {
  await browser.close();
  await loja.http.close();
  app.close();
}

async function measure(slowdown: number): Promise<Record<string, string>> {
  loja.reset();
  const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
  const devtools = await page.context().newCDPSession(page);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: slowdown });
  await devtools.send('Network.enable');

  const kinds = new Map<string, string>();
  const bytes: Record<string, number> = {};
  devtools.on('Network.responseReceived', ({ requestId, type }) => kinds.set(requestId, type));
  devtools.on('Network.loadingFinished', ({ requestId, encodedDataLength }) => {
    const kind = kinds.get(requestId) ?? '';
    bytes[kind] = (bytes[kind] ?? 0) + encodedDataLength;
  });

  await page.goto('http://localhost/');
  const opening = await firstProducts(page);
  const all = Object.values(bytes).reduce((sum, some) => sum + some, 0);
  const code = (bytes['Script'] ?? 0) + (bytes['Stylesheet'] ?? 0);

  await page.goto(`http://localhost${LISTING}`);
  await firstProducts(page);
  const scrolling = await scroll(page);
  const cards = await page.locator('qor-card-produto').count();
  const press = await pressPlus(page);
  await page.close();

  return {
    'scripts and styles before the first products': `${Math.round(code / 1000)} kB`,
    'everything before the first products': `${Math.round(all / 1000)} kB`,
    'from opening to the first products': `${Math.round(opening)} ms`,
    [`from "+" to the new quantity, among ${cards} cards`]: `${press.toFixed(1)} ms`,
    [`longest task while ${PAGES} pages load`]: scrolling ? `${Math.round(scrolling)} ms` : 'below 50 ms',
  };
}

/** Milliseconds since the page was opened. */
function firstProducts(page: Page): Promise<number> {
  return page.evaluate(
    () =>
      new Promise<number>((done) => {
        const look = () =>
          document.querySelector('qor-card-produto') ? done(performance.now()) : requestAnimationFrame(look);
        look();
      }),
  );
}

/** The longest task that the browser calls long. */
async function scroll(page: Page): Promise<number> {
  await page.evaluate(() => {
    Object.assign(window, { longest: 0 });
    new PerformanceObserver((list) => {
      const longest = Math.max(...list.getEntries().map(({ duration }) => duration));
      Object.assign(window, { longest: Math.max(longest, Reflect.get(window, 'longest')) });
    }).observe({ type: 'longtask' });
  });
  for (let loaded = 1; loaded < PAGES; loaded++) {
    const cards = await page.locator('qor-card-produto').count();
    await page
      .locator('.qor-page-content')
      .last()
      .evaluate((area) => area.scrollTo(0, area.scrollHeight));
    await page.waitForFunction((before) => document.querySelectorAll('qor-card-produto').length > before, cards, {
      timeout: 10_000,
    });
  }
  return page.evaluate(() => Reflect.get(window, 'longest') as number);
}

/** From the press to the end of the frame that shows the new count; the middle of nine presses. */
async function pressPlus(page: Page): Promise<number> {
  await page.getByRole('button', { name: 'Adicionar', exact: true }).first().click();
  const more = page.getByRole('button', { name: 'Aumentar quantidade' }).first();
  await more.waitFor();
  const times: number[] = [];
  for (let press = 0; press < 9; press++) {
    await page.waitForTimeout(100);
    times.push(
      await more.evaluate((button) => {
        const count = button.closest('qor-spin')?.querySelector('input');
        const before = count?.value;
        const start = performance.now();
        (button as HTMLElement).click();
        return new Promise<number>((done) => {
          const look = () =>
            requestAnimationFrame(() => {
              if (count?.value === before) {
                look();
                return;
              }
              const { port1, port2 } = new MessageChannel();
              port1.onmessage = () => done(performance.now() - start);
              port2.postMessage(null);
            });
          look();
        });
      }),
    );
  }
  return times.toSorted((a, b) => a - b)[4] ?? 0;
}
