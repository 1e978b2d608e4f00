/**
 * Starts the app, and rebuilds it when files change. Also starts the demo store if the store's URL is on this machine.
 */
import { spawn, type ChildProcess } from 'node:child_process';
import { NG } from './angular-cli.ts';
import { defineStore, projectRoot, readStoreEnvironment } from './store-environment.ts';

const processes: ChildProcess[] = [];
/**
 * Killing the children first matters, because process.exit would not end them and a server could
 * keep running on its port.
 */
const stop = (code: number) => {
  for (const child of processes) child.kill();
  process.exit(code);
};
const run = (args: string[], env: NodeJS.ProcessEnv = {}) => {
  const child = spawn(process.execPath, args, { cwd: projectRoot, stdio: 'inherit', env: { ...process.env, ...env } });
  child.on('error', (error) => (console.error(error.message), stop(1)));
  // The end of one child ends the others too, with its exit code. A child that was ended by a
  // signal has the code null, which becomes 1.
  child.on('exit', (code) => stop(code ?? 1));
  processes.push(child);
};
process.on('SIGINT', () => stop(0));
process.on('SIGTERM', () => stop(0));

try {
  const environment = readStoreEnvironment();
  const { hostname, port } = new URL(environment.apiServicesUrl);
  if (hostname === 'localhost') run(['demo-store/server.ts'], { PORT: port, QUIET: '1' });
  run([NG, 'serve', ...defineStore(environment), ...process.argv.slice(2)]);
} catch (error) {
  console.error(error instanceof Error ? error.message : error);
  stop(1);
}
