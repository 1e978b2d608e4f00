/** Builds the app for the store that STORE names, as a static site in `dist/`. Further options go to the builder. */
import { spawnSync } from 'node:child_process';
import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { parseArgs } from 'node:util';
import { defineStore, readStoreEnvironment } from './store-environment.ts';

/** Most visits open with the shop. */
const FIRST_PAGE = 'home-ecommerce.container.module-';

try {
  const options = ['build', '--named-chunks', ...defineStore(readStoreEnvironment()), ...process.argv.slice(2)];
  process.exitCode = spawnSync('ng', options, { stdio: 'inherit' }).status ?? 1;
  const { values } = parseArgs({ strict: false, options: { 'output-path': { type: 'string' } } });
  const folder = values['output-path'] ? `${String(values['output-path'])}/browser` : 'dist';
  if (process.exitCode === 0) announce(folder);
} catch (error) {
  console.error(error instanceof Error ? error.message : error);
  process.exitCode = 1;
}

/** Names in `index.html` what the browser would learn of late: the icons, and the code of the first page. */
function announce(folder: string): void {
  const icons = readdirSync(`${folder}/media`).filter((name) => name.startsWith('icons-'));
  const start = readdirSync(folder).filter((name) => /^main-\w+\.js$/.test(name));
  const firstPage = readdirSync(folder).filter((name) => name.startsWith(FIRST_PAGE) && name.endsWith('.js'));
  const code = new Set([...start, ...firstPage]);
  for (const file of code) {
    const imports = readFileSync(`${folder}/${file}`, 'utf8').matchAll(/(?:from|import)\s*"\.\/([^"]+)"/g);
    for (const [, name = ''] of imports) code.add(name);
  }
  const links = [
    ...icons.map((name) => `<link rel="preload" href="media/${name}" as="font" type="font/woff2" crossorigin>`),
    ...[...code].map((name) => `<link rel="modulepreload" href="${name}">`),
  ];
  const page = `${folder}/index.html`;
  writeFileSync(page, readFileSync(page, 'utf8').replace('</head>', `${links.join('')}</head>`));
}
