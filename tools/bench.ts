/**
 * Builds the app, opens it against the demo store and prints how fast it is: at full speed, with the processor slowed
 * down, and as a cheap phone on a weak network sees it.
 */
import { spawnSync } from 'node:child_process';
import type { AddressInfo } from 'node:net';
import { gzipSync } from 'node:zlib';
import { chromium, type Page } from '@playwright/test';
import { criarLoja } from '../demo-store/loja.ts';
import { serve } from '../e2e/site.ts';
import { findChromium } from './chromium.ts';

interface Conditions {
  /** So many times slower than this machine. */
  processor: number;
  /** Milliseconds of a round trip, and bits in a second. */
  network?: { roundTrip: number; speed: number };
}

/** The offer with the most products. */
const LISTING = '/oferta/festival-do-sabor';
const CARDS = 200;
const PATIENCE = 30_000;
const BUILT = '.angular/bench';

const conditions: Record<string, Conditions> = {
  'full speed': { processor: 1 },
  '4 times slower': { processor: 4 },
  'and a weak network': { processor: 4, network: { roundTrip: 150, speed: 1_600_000 } },
};

if (spawnSync(`node tools/build.ts --output-path ${BUILT}`, { shell: true, stdio: 'inherit' }).status !== 0) {
  process.exit(1);
}

const loja = criarLoja();
// As hosts do, like the app's own server.
loja.http.addHook('onSend', async (_request, reply, payload) => {
  if (typeof payload !== 'string') return payload;
  void reply.header('Content-Encoding', 'gzip');
  return gzipSync(payload);
});
await loja.http.listen({ host: '127.0.0.1', port: 0 });
const app = await serve(`${BUILT}/browser`, { compress: true });
const store = (loja.http.server.address() as AddressInfo).port;
const executablePath = findChromium();
const browser = await chromium.launch({
  ...(executablePath && { executablePath }),
  args: [
    `--host-resolver-rules=MAP localhost:4400 127.0.0.1:${store}, MAP ws.localhost:4400 127.0.0.1:${store}, MAP localhost:80 127.0.0.1:${app.port}`,
  ],
});

try {
  // Once unmeasured: the server compresses each file when it is first asked for.
  await measure({ processor: 1 }, 1);
  const table: Record<string, Record<string, string>> = {};
  for (const [name, condition] of Object.entries(conditions)) {
    for (const [what, value] of Object.entries(await measure(condition, CARDS))) (table[what] ??= {})[name] = value;
  }
  console.table(table);
} catch (error) {
  console.error(error instanceof Error ? error.message : error);
  process.exitCode = 1;
} finally {
  await browser.close();
  await loja.http.close();
  app.close();
}

async function measure({ processor, network }: Conditions, cards: number): Promise<Record<string, string>> {
  loja.reset();
  const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
  const devtools = await page.context().newCDPSession(page);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: processor });
  await devtools.send('Network.enable');
  if (network) {
    const throughput = network.speed / 8;
    await devtools.send('Network.emulateNetworkConditions', {
      offline: false,
      latency: network.roundTrip,
      downloadThroughput: throughput,
      uploadThroughput: throughput,
    });
  }

  const kinds = new Map<string, string>();
  const bytes: Record<string, number> = {};
  devtools.on('Network.responseReceived', ({ requestId, type }) => kinds.set(requestId, type));
  devtools.on('Network.loadingFinished', ({ requestId, encodedDataLength }) => {
    const kind = kinds.get(requestId) ?? '';
    bytes[kind] = (bytes[kind] ?? 0) + encodedDataLength;
  });

  await page.goto('http://localhost/', { waitUntil: 'commit' });
  const opening = await moreCards(page, 'the first products of the shop');
  const all = Object.values(bytes).reduce((sum, some) => sum + some, 0);
  const code = (bytes['Script'] ?? 0) + (bytes['Stylesheet'] ?? 0);
  const paint = await page.evaluate(() => performance.getEntriesByName('first-paint')[0]?.startTime ?? NaN);

  await page.goto(`http://localhost${LISTING}`, { waitUntil: 'commit' });
  await moreCards(page, `the first page of ${LISTING}`);
  const scrolling = await scroll(page, cards);
  const press = await pressPlus(page);
  await page.context().close();

  return {
    'scripts and styles before the first products': `${Math.round(code / 1000)} kB`,
    'everything before the first products': `${Math.round(all / 1000)} kB`,
    'from opening to the first paint': `${Math.round(paint)} ms`,
    'from opening to the first products': `${Math.round(opening)} ms`,
    [`from "+" to the new quantity, among ${cards} cards`]: `${press.toFixed(1)} ms`,
    [`longest task while ${cards} cards load`]: scrolling ? `${Math.round(scrolling)} ms` : 'below 50 ms',
  };
}

/** Waits for more product cards than there were; when they came, in milliseconds since the page was opened. */
async function moreCards(page: Page, awaited: string, { before = 0, scrolling = false } = {}): Promise<number> {
  try {
    const shown = await page.waitForFunction(
      ([count, scrolls]) => {
        // Again and again, as a finger does: cards that are still being drawn push the end away.
        const area = scrolls && [...document.querySelectorAll('.qor-page-content')].at(-1);
        if (area) area.scrollTo(0, area.scrollHeight);
        return document.querySelectorAll('qor-card-produto').length > count && performance.now();
      },
      [before, scrolling] as const,
      { timeout: PATIENCE },
    );
    return Number(await shown.jsonValue());
  } catch {
    throw new Error(`No measurement: ${awaited} did not come within ${PATIENCE / 1000} s`);
  }
}

/** The longest task that the browser calls long. */
async function scroll(page: Page, cards: number): Promise<number> {
  await page.evaluate(() => {
    Object.assign(window, { longest: 0 });
    new PerformanceObserver((list) => {
      const longest = Math.max(...list.getEntries().map(({ duration }) => duration));
      Object.assign(window, { longest: Math.max(longest, Reflect.get(window, 'longest')) });
    }).observe({ type: 'longtask' });
  });
  for (let before = 0; before < cards; before = await page.locator('qor-card-produto').count()) {
    await moreCards(page, `what follows the ${before} first products of ${LISTING}`, { before, scrolling: true });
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
