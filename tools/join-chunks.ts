import { readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { type OutputChunk, rolldown } from 'rolldown';
import { type ESTree, parseSync, Visitor } from 'rolldown/utils';
import type { PageCode } from '@app/shell/app/first-page';
import { projectRoot, readStoreEnvironment } from './store-environment.ts';

/** The beginning of the file name of the shop's home, where most visits start. */
const FIRST_PAGE = 'home-ecommerce.container.module-';
/** A small file with the bundler's own code, which the app needs before it can start. */
const RUNTIME = 'rolldown-runtime';

/**
 * Makes the start faster. The build splits the first page into some forty small files, which cost many requests and
 * compress badly: this function joins them into one file. A second file joins the code with which the device plugins
 * work in a browser. The function also changes `index.html`, so that the browser requests the plugins' code, the icons
 * and the opened page's code at once, not only when the app needs them.
 */
export async function joinChunks(site: string): Promise<void> {
  const folder = resolve(site);
  const scripts = readdirSync(folder).filter((name) => name.endsWith('.js'));
  const page = readFileSync(`${folder}/index.html`, 'utf8');
  const start = /<script src="(main-[^"]+)"/.exec(page)?.[1];
  const firstPage = scripts.find((name) => name.startsWith(FIRST_PAGE));
  if (!start || !firstPage) throw new Error('The build has no start or no shop');

  const bundle = await rolldown({ input: { main: join(folder, start) }, preserveEntrySignatures: 'allow-extension' });
  const importsOf = (name: string) =>
    [...readFileSync(join(folder, name), 'utf8').matchAll(/(?:from|import)\s*"\.\/([^"]+)"/g)].map(
      ([, other = '']) => other,
    );
  const needed = new Set([...reach(firstPage, importsOf)].map((name) => join(folder, name)));
  const { output } = await bundle.generate({
    minify: true,
    entryFileNames: '[name]-[hash].js',
    chunkFileNames: ({ name }) => `${name.replace(/-[\w-]{8}$/, '')}-[hash].js`,
    codeSplitting: {
      groups: [
        { name: 'main', tags: ['$initial'], priority: 2 },
        { name: 'device', test: /[\\/]web-[\w-]+\.js$/, priority: 1 },
        { name: 'shop', test: (file) => needed.has(file), priority: 1 },
      ],
    },
  });
  await bundle.close();

  for (const name of scripts) rmSync(join(folder, name));
  const files = output.filter((file) => file.type === 'chunk');
  for (const { fileName, code } of files) writeFileSync(join(folder, fileName), code);
  const joined = (name: string) => files.find((file) => file.name === name)?.fileName ?? '';
  const early = files.filter(({ name }) => ['device', RUNTIME].includes(name));
  const icons = readdirSync(`${folder}/media`).find((name) => name.startsWith('icons-')) ?? '';
  const links = [
    `<link rel="preload" href="media/${icons}" as="font" type="font/woff2" crossorigin>`,
    ...early.map(({ fileName }) => `<link rel="modulepreload" href="${fileName}">`),
  ];
  const pages = readPages(files, joined('main'));
  const requests = await firstRequests(pages);
  // Puts the script with the first requests at the top of the body: further down, it would have to wait for the
  // stylesheet.
  const opened = page
    // Browser tabs and shared links show the title: name the store there.
    .replace(/(?<=<title>)[^<]+/, (title) => readStoreEnvironment().domainKey || title)
    .replaceAll(start, joined('main'))
    .replace('</head>', `${links.join('')}</head>`)
    .replace('<body>', () => `<body><script>${requests}</script>`);
  writeFileSync(`${folder}/index.html`, opened);
}

async function firstRequests(pages: PageCode[]): Promise<string> {
  const bundle = await rolldown({
    input: join(projectRoot, 'src/first-requests.ts'),
    resolve: { alias: { '@app': join(projectRoot, 'src/app') } },
    transform: { define: { LOJA_ENVIRONMENT: JSON.stringify(readStoreEnvironment()), PAGES: JSON.stringify(pages) } },
  });
  const { output } = await bundle.generate({ format: 'iife', minify: true });
  await bundle.close();
  return output[0].code.replaceAll('</', String.raw`<\/`);
}

/** Finds the routes in the app's main file, and the files that each route loads. */
function readPages(files: OutputChunk[], start: string): PageCode[] {
  const chunkOf = (name: string) => files.find(({ fileName }) => fileName === name);
  const pages: PageCode[] = [];
  const around: Partial<Record<string, string>>[] = [];
  const visitor = new Visitor({
    ObjectExpression: ({ properties }) => void around.push(textsOf(properties)),
    'ObjectExpression:exit': () => void around.pop(),
    ImportExpression: ({ source }) => {
      const route = around.at(-1);
      if (route?.['path'] === undefined) return;
      const own = (textOf(source) ?? '').replace('./', '');
      pages.push({
        path: around.flatMap(({ path }) => path || []).join('/'),
        isWhole: route['pathMatch'] === 'full',
        files: [...reach(own, (name) => chunkOf(name)?.imports ?? [])],
      });
    },
  });
  visitor.visit(parseSync(start, chunkOf(start)?.code ?? '').program);
  if (!pages.length) throw new Error('The start has no routes');
  return pages;
}

const textOf = (node: ESTree.Expression) => {
  if (node.type === 'TemplateLiteral' && !node.expressions.length) return node.quasis[0]?.value.cooked ?? undefined;
  return node.type === 'Literal' && typeof node.value === 'string' ? node.value : undefined;
};

/** Returns the properties of an object literal that have a string as value. */
const textsOf = (properties: ESTree.ObjectPropertyKind[]) =>
  Object.fromEntries(
    properties.flatMap((property) =>
      property.type === 'Property' && property.key.type === 'Identifier'
        ? [[property.key.name, textOf(property.value)]]
        : [],
    ),
  );

/** Returns the file `name` and all files that it imports, directly or through other files. */
function reach(name: string, importsOf: (name: string) => string[], found = new Set<string>()): Set<string> {
  if (found.has(name)) return found;
  found.add(name);
  for (const other of importsOf(name)) reach(other, importsOf, found);
  return found;
}
