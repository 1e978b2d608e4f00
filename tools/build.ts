/** Builds the app for the store that STORE names, as a static site in `dist/`. Further options go to the builder. */
import { spawnSync } from 'node:child_process';
import { defineStore, readStoreEnvironment } from './store-environment.ts';

try {
  const options = ['build', ...defineStore(readStoreEnvironment()), ...process.argv.slice(2)];
  process.exitCode = spawnSync('ng', options, { stdio: 'inherit' }).status ?? 1;
} catch (error) {
  console.error(error instanceof Error ? error.message : error);
  process.exitCode = 1;
}
