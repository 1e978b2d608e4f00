import { defineConfig } from 'vitest/config';

/** Long limits, because many tests run the whole app, which is slow on a busy machine. */
export default defineConfig({ test: { testTimeout: 120_000, hookTimeout: 120_000 } });
