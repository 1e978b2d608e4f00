import { defineConfig } from 'vitest/config';

/** Many tests drive the whole app: on a busy machine they take their time. */
export default defineConfig({ test: { testTimeout: 120_000, hookTimeout: 120_000 } });
