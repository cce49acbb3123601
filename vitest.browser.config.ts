import { fileURLToPath } from 'node:url';
import { defineConfig } from 'vitest/config';

/** Tests the built application in a real browser. */
export default defineConfig({
  resolve: { alias: { '~': fileURLToPath(new URL('./src', import.meta.url)) } },
  test: {
    include: ['tests/browser/**/*.test.ts'],
    environment: 'node',
    setupFiles: ['tests/browser/freshTries.ts'],
    testTimeout: 90_000,
    hookTimeout: 60_000,
    expect: { poll: { timeout: 20_000 } },
    maxWorkers: 4,
    // Busy machines may cause a timeout.
    retry: 1,
  },
});
