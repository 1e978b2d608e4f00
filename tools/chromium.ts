import { spawnSync } from 'node:child_process';
import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';

const names = ['chromium', 'chromium-browser', 'google-chrome'];
const install = 'apt-get install -y chromium';

const isProgram = (file: string): boolean => {
  try {
    accessSync(file, constants.X_OK);
    return true;
  } catch {
    return false;
  }
};
const find = (): string | undefined =>
  (process.env['PATH'] ?? '')
    .split(delimiter)
    .flatMap((folder) => names.map((name) => join(folder, name)))
    .find(isProgram);

/**
 * Finds the browser for the browser tests: CHROMIUM_PATH, or a Chromium on PATH. If there is none, installs Debian's
 * package, which only root can do. Without a browser, the process ends with an error.
 */
export function findChromium(): string {
  const named = process.env['CHROMIUM_PATH'];
  if (named && !isProgram(named)) return end(`CHROMIUM_PATH names no program: ${named}`);
  const chromium = named || find();
  if (chromium) return chromium;

  if (process.getuid?.() === 0) {
    console.log(`No Chromium on this machine: ${install}`);
    const shell = (command: string) => spawnSync('sh', ['-c', command], { stdio: ['ignore', 'ignore', 'inherit'] });
    if (shell(install).status !== 0) shell(`apt-get update && ${install}`);
  }
  return find() ?? end(`A browser is needed: run "sudo ${install}", or name one in CHROMIUM_PATH.`);
}

function end(reason: string): never {
  console.error(reason);
  process.exit(1);
}
