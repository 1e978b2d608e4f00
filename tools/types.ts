/** Checks the types and templates of one folder: `npm run types -- src/app/core`. Without a folder: of everything. */
import { spawnSync } from 'node:child_process';
import { mkdirSync, writeFileSync } from 'node:fs';

const folder = (process.argv[2] ?? 'src').replace(/\/+$/, '');
const config = `.angular/types-${folder.replaceAll(/[^\w-]/g, '-')}.json`;

mkdirSync('.angular', { recursive: true });
writeFileSync(
  config,
  JSON.stringify({
    extends: '../tsconfig.json',
    compilerOptions: { noEmit: true, types: ['vitest/globals', 'node'] },
    files: [],
    include: [`../${folder}/**/*.ts`],
  }),
);
process.exitCode = spawnSync('npx', ['ngc', '-p', config], { stdio: 'inherit' }).status ?? 1;
