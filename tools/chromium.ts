import { spawnSync } from 'node:child_process';
import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';

const names = ['chromium', 'chromium-browser', 'google-chrome'];
const install = 'apt-get install -y chromium';

const find = (): string | undefined =>
  (process.env['PATH'] ?? '')
    .split(delimiter)
    .flatMap((folder) => names.map((name) => join(folder, name)))
    .find((file) => {
      try {
        accessSync(file, constants.X_OK);
        return true;
      } catch {
        return false;
      }
    });

/** The browser for the browser tests: CHROMIUM_PATH, or one on PATH, or Debian's package where it may be installed. */
export function findChromium(): string {
  const chromium = process.env['CHROMIUM_PATH'] || find();
  if (chromium) return chromium;

  if (process.getuid?.() === 0) {
    console.log(`No Chromium on this machine: ${install}`);
    const shell = (command: string) => spawnSync('sh', ['-c', command], { stdio: ['ignore', 'ignore', 'inherit'] });
    if (shell(install).status !== 0) shell(`apt-get update && ${install}`);
  }
  const installed = find();
  if (installed) return installed;
  throw new Error(`The browser tests need Chromium: run "sudo ${install}", or name one in CHROMIUM_PATH.`);
}
