import { availableParallelism, totalmem } from 'node:os';
import { defineConfig } from 'vitest/config';

const gigabytes = Math.round(totalmem() / 2 ** 30);

export default defineConfig({
  test: {
    // Long limits, because many tests run the whole app, which is slow on a busy machine.
    testTimeout: 120_000,
    hookTimeout: 120_000,
    // In MB. A worker's tests need a third of it, but without a limit Node lets garbage pile up to more than 1 GB.
    execArgv: ['--max-old-space-size=768'],
    // Each worker takes up to 1 GB, and the build and the rest of the machine 2 GB.
    maxWorkers: Math.max(1, Math.min(availableParallelism() - 1, gigabytes - 2)),
  },
});
