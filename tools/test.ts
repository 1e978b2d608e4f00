/** Runs every check, or only the steps named as arguments. The last lines say what ran and what failed. */
import { spawnSync } from 'node:child_process';

const steps: [name: string, command: string, env?: NodeJS.ProcessEnv][] = [
  ['formatting', 'prettier --check --log-level warn .'],
  ['lint', 'eslint .'],
  ['types', 'node tools/types.ts src && tsc -p tsconfig.node.json'],
  ['borders', 'npm run --silent borders'],
  ['demo store', 'node --test --test-reporter=dot "demo-store/**/*.test.ts"'],
  ['unit tests', 'ng test --watch=false --reporters=minimal'],
  ['build', 'node tools/build.ts'],
  ['build', 'node tools/build.ts --output-path .angular/site', { STORE: 'environments/demo-site.json' }],
  ['browser tests', 'playwright test --reporter=dot'],
];

// Always use the demo store's build, even in a shell that is set up for another store.
delete process.env['STORE'];
delete process.env['LOJA_AUTH_JWT'];

const wanted = process.argv.slice(2);
const results: string[] = [];
let failed = false;

for (const name of wanted) {
  if (steps.some(([step]) => step === name)) continue;
  results.push(`UNKNOWN ${name} (steps: ${[...new Set(steps.map(([step]) => step))].join(', ')})`);
  failed = true;
}

for (const [name, command, env] of steps) {
  if (wanted.length && !wanted.includes(name)) continue;
  console.log(`\n— ${name}: ${command}`);
  const start = Date.now();
  const passed = spawnSync(command, { shell: true, stdio: 'inherit', env: { ...process.env, ...env } }).status === 0;
  failed ||= !passed;
  results.push(`${passed ? 'passed' : 'FAILED'}  ${name} (${Math.round((Date.now() - start) / 1000)} s)`);
}

console.log(`\n${results.join('\n')}\n${failed ? 'Something failed: see above.' : 'All passed.'}`);
process.exitCode = failed ? 1 : 0;
