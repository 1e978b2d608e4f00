import { spawnSync } from 'node:child_process';
import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';

export const isProgram = (file: string): boolean => {
  try {
    accessSync(file, constants.X_OK);
    return true;
  } catch {
    return false;
  }
};
const find = (names: string[]): string | undefined =>
  (process.env['PATH'] ?? '')
    .split(delimiter)
    .flatMap((folder) => names.map((name) => join(folder, name)))
    .find(isProgram);

/**
 * Finds a program on PATH by one of its names. If there is none, installs these Debian packages, which only root can
 * do. Without the program, the process ends with an error.
 */
export function findProgram(names: string[], packages: string, otherWay = ''): string {
  const found = find(names);
  if (found) return found;

  const install = `apt-get install -y ${packages}`;
  if (process.getuid?.() === 0) {
    console.log(`No ${names[0]} on this machine: ${install}`);
    const shell = (command: string) => spawnSync('sh', ['-c', command], { stdio: ['ignore', 'ignore', 'inherit'] });
    if (shell(install).status !== 0) shell(`apt-get update && ${install}`);
  }
  return find(names) ?? end(`A browser is needed: run "sudo ${install}"${otherWay}.`);
}

export function end(reason: string): never {
  console.error(reason);
  process.exit(1);
}
