import { existsSync, readFileSync, statSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { extname, join, normalize } from 'node:path';
import { brotliCompressSync } from 'node:zlib';

const types: Record<string, string> = {
  '.css': 'text/css',
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.woff2': 'font/woff2',
};

/**
 * Serves the built app in `folder`. A URL without a file gets `index.html`, because it is a route of the app, but a
 * missing script or stylesheet gets 404. If `compress` is true, compresses texts, as a real host does.
 */
export async function serve(folder: string, { port = 0, compress = false } = {}) {
  if (!existsSync(join(folder, 'index.html'))) throw new Error(`No built app in ${folder}: run "npm test -- build"`);
  const compressed = new Map<string, Buffer>();
  const server = createServer((request, response) => {
    const { pathname } = new URL(request.url ?? '/', 'http://localhost');
    const asked = join(folder, normalize(decodeURIComponent(pathname)));
    const isFile = existsSync(asked) && statSync(asked).isFile();
    if (!isFile && /\.(js|css)$/.test(pathname)) {
      response.writeHead(404).end();
      return;
    }
    const file = isFile ? asked : join(folder, 'index.html');
    const type = types[extname(file)] ?? 'application/octet-stream';
    response.setHeader('Content-Type', type);
    if (!compress || !type.startsWith('text/')) {
      response.end(readFileSync(file));
      return;
    }
    const body = compressed.get(file) ?? brotliCompressSync(readFileSync(file));
    compressed.set(file, body);
    response.setHeader('Content-Encoding', 'br').end(body);
  });
  await new Promise<void>((done) => server.listen(port, '127.0.0.1', done));
  return { port: (server.address() as AddressInfo).port, close: () => server.close() };
}
