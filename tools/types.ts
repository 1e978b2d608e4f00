/** Checks the types in code and templates, of all folders or of those named: `npm run types -- src/app/core`. */
import { spawnSync } from 'node:child_process';
import { mkdirSync, rmSync, statSync, writeFileSync } from 'node:fs';

const [, , ...asked] = process.argv;
const folders = (asked.length ? asked : ['src']).map((folder) => folder.replace(/\/+$/, ''));
const missing = folders.filter((folder) => !statSync(folder, { throwIfNoEntry: false })?.isDirectory());
if (missing.length) {
  console.error(`Not a folder: ${missing.join(', ')}`);
  process.exit(1);
}
/**
 * The process id keeps runs at the same time from overwriting each other's file. Paths inside it
 * start with "../" because they count from .angular.
 */
const config = `.angular/types-${process.pid}.json`;

mkdirSync('.angular', { recursive: true });
writeFileSync(
  config,
  JSON.stringify({
    extends: '../tsconfig.json',
    compilerOptions: { noEmit: true, allowImportingTsExtensions: true, types: ['vitest/globals', 'node'] },
    files: [],
    include: folders.map((folder) => `../${folder}/**/*.ts`),
  }),
);
// Setting exitCode, unlike calling process.exit, lets the next line still delete the config.
process.exitCode = spawnSync(`npx ngc -p ${config}`, { shell: true, stdio: 'inherit' }).status ?? 1;
rmSync(config);
