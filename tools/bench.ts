/**
 * Builds the app, opens it with the demo store, and prints how fast it is: at full speed, with the processor slowed
 * down, and then also on a weak network. Measures another build if its folder is named: `npm run bench -- dist`.
 */
import { spawnSync } from 'node:child_process';
import type { AddressInfo } from 'node:net';
import { gzipSync } from 'node:zlib';
import { chromium, type Page } from '@playwright/test';
import { criarLoja } from '../demo-store/loja.ts';
import { serve } from '../e2e/site.ts';
import { findBrowser } from './chromium.ts';

interface Conditions {
  /** How many times the processor is slowed down; 1 for full speed. */
  processor: number;
  /** `roundTrip` in ms, `speed` in bits per second. */
  network?: { roundTrip: number; speed: number };
}

/** The offer with the most products. */
const LISTING = '/oferta/festival-do-sabor';
const CARDS = 200;
const LINKS = { 'an offer': LISTING, 'a product': '/produto/9001/cesta-cafe-da-manha' };
/** The result is the median of this many measurements. */
const ROUNDS = 5;
const PATIENCE = 30_000;

const conditions: Record<string, Conditions> = {
  'full speed': { processor: 1 },
  '4 times slower': { processor: 4 },
  'and a weak network': { processor: 4, network: { roundTrip: 150, speed: 1_600_000 } },
};

const ownBrowser = findBrowser();
const folder = process.argv[2] ?? build();

const loja = criarLoja();
// Compresses the store's answers, as a real host does.
loja.http.addHook('onSend', async (_request, reply, payload) => {
  if (typeof payload !== 'string') return payload;
  void reply.header('Content-Encoding', 'gzip');
  return gzipSync(payload);
});
await loja.http.listen({ host: '127.0.0.1', port: 0 });
const app = await serve(folder, { compress: true });
const store = (loja.http.server.address() as AddressInfo).port;
const browser = await chromium.launch({
  ...ownBrowser,
  args: [
    `--host-resolver-rules=MAP localhost:4400 127.0.0.1:${store}, MAP ws.localhost:4400 127.0.0.1:${store}, MAP localhost:80 127.0.0.1:${app.port}`,
  ],
});

try {
  // Opens each page once without measuring, because the server compresses each file at its first request.
  await openShop({ processor: 1 });
  await openLinks({ processor: 1 });
  const table: Record<string, Record<string, string>> = {};
  for (const [name, condition] of Object.entries(conditions)) {
    const openings: Record<string, number>[] = [];
    for (let round = 0; round < ROUNDS; round++) {
      openings.push({ ...(await openShop(condition)), ...(await openLinks(condition)) });
    }
    const lines = { ...medians(openings), ...(await useListing(condition, CARDS)) };
    for (const [what, value] of Object.entries(lines)) (table[what] ??= {})[name] = value;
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

function build(): string {
  const path = '.angular/bench';
  const { status } = spawnSync(`node tools/build.ts --output-path ${path}`, { shell: true, stdio: 'inherit' });
  if (status !== 0) process.exit(1);
  return `${path}/browser`;
}

function medians(rounds: Record<string, number>[]): Record<string, string> {
  return Object.fromEntries(
    Object.keys(rounds[0] ?? {}).map((what) => {
      const values = rounds.map((round) => Math.round(round[what] ?? NaN)).toSorted((a, b) => a - b);
      return [what, `${values[Math.floor(values.length / 2)]} (${values[0]} to ${values.at(-1)})`];
    }),
  );
}

async function newPhone({ processor, network }: Conditions) {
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
  return { page, devtools };
}

/** Measures a first visit to the shop, until the customer can see a product and its picture. */
async function openShop(condition: Conditions): Promise<Record<string, number>> {
  const { page, devtools } = await newPhone(condition);
  const kinds = new Map<string, string>();
  const arrived: { kind: string; size: number }[] = [];
  devtools.on('Network.responseReceived', ({ requestId, type }) => kinds.set(requestId, type));
  devtools.on('Network.loadingFinished', ({ requestId, encodedDataLength }) =>
    arrived.push({ kind: kinds.get(requestId) ?? '', size: encodedDataLength }),
  );
  const kilobytes = (...of: string[]) =>
    arrived.filter(({ kind }) => !of.length || of.includes(kind)).reduce((sum, { size }) => sum + size, 0) / 1000;

  await page.addInitScript(watchProducts);
  await page.goto('http://localhost/', { waitUntil: 'commit' });
  const product = await firstSeen(page, 'product');
  const [code, all] = [kilobytes('Script', 'Stylesheet'), kilobytes()];
  const picture = await firstSeen(page, 'picture');
  const paint = await page.evaluate(() => performance.getEntriesByName('first-paint')[0]?.startTime ?? NaN);
  await page.context().close();
  return {
    'scripts and styles before the first product, kB': code,
    'everything before the first product, kB': all,
    'from opening to the first paint, ms': paint,
    'from opening to the first product in view, ms': product,
    'from opening to its picture, ms': picture,
  };
}

async function openLinks(condition: Conditions): Promise<Record<string, number>> {
  const times: Record<string, number> = {};
  for (const [what, address] of Object.entries(LINKS)) {
    const { page } = await newPhone(condition);
    await page.addInitScript(watchProducts);
    await page.goto(`http://localhost${address}`, { waitUntil: 'commit' });
    times[`from opening ${what} by its link to the first product in view, ms`] = await firstSeen(page, 'product');
    await page.context().close();
  }
  return times;
}

/**
 * Runs in the page. Stores the time when the first product text and the first product picture can be seen in the
 * window.
 */
function watchProducts(): void {
  const seen: Record<string, number> = {};
  Object.assign(window, { seen });
  const look = () => {
    for (const card of document.querySelectorAll('qor-card-produto, qor-produto')) {
      const text = card.querySelector('.descricao a, h1');
      const price = card.querySelector('qor-produto-preco');
      if (!text?.textContent.trim() || !price?.textContent.trim()) continue;
      const { left, right, top, bottom } = text.getBoundingClientRect();
      // Skip a card that is covered by the bottom bar, or by the outline that `index.html` shows at the start.
      const onTop = document.elementFromPoint((left + right) / 2, (top + bottom) / 2);
      if (!onTop || !card.contains(onTop)) continue;
      seen['product'] ??= performance.now();
      const picture = card.querySelector('img');
      if (picture?.complete && picture.naturalWidth) seen['picture'] ??= performance.now();
    }
    if (!seen['picture']) requestAnimationFrame(look);
  };
  requestAnimationFrame(look);
}

async function firstSeen(page: Page, what: 'product' | 'picture'): Promise<number> {
  try {
    const seen = await page.waitForFunction(
      (name) => (Reflect.get(window, 'seen') as Record<string, number>)[name],
      what,
      { timeout: PATIENCE },
    );
    return Number(await seen.jsonValue());
  } catch {
    throw new Error(`No measurement: no ${what} could be seen at ${page.url()} within ${PATIENCE / 1000} s`);
  }
}

/**
 * Measures a long listing: the longest task while products load, and the time from a press on "+" to the new quantity.
 */
async function useListing(condition: Conditions, cards: number): Promise<Record<string, string>> {
  const { page } = await newPhone(condition);
  await page.goto(`http://localhost${LISTING}`, { waitUntil: 'commit' });
  await moreCards(page, `the first page of ${LISTING}`);
  const scrolling = await scroll(page, cards);
  const press = await pressPlus(page);
  await page.context().close();
  return {
    [`from "+" to the new quantity, among ${cards} cards`]: `${press.toFixed(1)} ms`,
    [`longest task while ${cards} cards load`]: scrolling ? `${Math.round(scrolling)} ms` : 'below 50 ms',
  };
}

async function moreCards(page: Page, awaited: string, { before = 0, scrolling = false } = {}): Promise<void> {
  try {
    await page.waitForFunction(
      ([count, scrolls]) => {
        // Scrolls at each check, because cards that are still being drawn move the end further down.
        const area = scrolls && [...document.querySelectorAll('.qor-page-content')].at(-1);
        if (area) area.scrollTo(0, area.scrollHeight);
        return document.querySelectorAll('qor-card-produto').length > count;
      },
      [before, scrolling] as const,
      { timeout: PATIENCE },
    );
  } catch {
    throw new Error(`No measurement: ${awaited} did not come within ${PATIENCE / 1000} s`);
  }
}

/** Scrolls until `cards` products are loaded. Returns the longest task in ms, or 0 if no task took more than 50 ms. */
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

/**
 * Returns the milliseconds from a press on "+" to the end of the frame with the new count: the median of nine presses.
 */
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
