/** Builds the app for the store that STORE names, as a static site in `dist/`. Passes other arguments to `ng build`. */
import { spawnSync } from 'node:child_process';
import { parseArgs } from 'node:util';
import { NG } from './angular-cli.ts';
import { joinChunks } from './join-chunks.ts';
import { defineStore, readStoreEnvironment, storeFile } from './store-environment.ts';

try {
  const options = [NG, 'build', '--named-chunks', ...defineStore(readStoreEnvironment()), ...process.argv.slice(2)];
  process.exitCode = spawnSync(process.execPath, options, { stdio: 'inherit' }).status ?? 1;
  const { values } = parseArgs({
    strict: false,
    options: { configuration: { type: 'string' }, 'output-path': { type: 'string' } },
  });
  const folder = values['output-path'] ? `${String(values['output-path'])}/browser` : 'dist';
  if (process.exitCode === 0 && values.configuration !== 'development') await joinChunks(folder);
  if (process.exitCode === 0) console.log(`Built for the store of ${storeFile}`);
} catch (error) {
  console.error(error instanceof Error ? error.message : error);
  process.exitCode = 1;
}
