import { readdirSync, readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import react from '@vitejs/plugin-react';
import { defineConfig } from 'vitest/config';

// Far from the service's time zone, so that tests fail where code uses the device's zone by mistake.
process.env.TZ = 'Asia/Tokyo';

// Milliseconds to wait for what a test expects. `npm test` waits longer, because screens load slowly while
// all tests run at once.
process.env.TEST_PATIENCE ??= '20000';

/** Test files that replace modules for themselves. */
const replacing = ['src', 'pages', 'sandbox', 'build']
  .flatMap((folder) => readdirSync(folder, { recursive: true }).map((file) => `${folder}/${file}`))
  .filter((file) => /\.test\.tsx?$/.test(file))
  .filter((file) => /\bvi\.(mock|resetModules)\(/.test(readFileSync(file, 'utf8')));

export default defineConfig({
  plugins: [react()],
  resolve: { alias: { '~': fileURLToPath(new URL('./src', import.meta.url)) } },
  test: {
    environment: 'jsdom',
    setupFiles: ['tests/setup.ts'],
    css: false,
    maxWorkers: '100%',
    // The screens' windows free their memory only when their worker ends, so a worker ends beyond this limit.
    vmMemoryLimit: '300MB',
    silent: 'passed-only',
    testTimeout: 240_000,
    expect: { poll: { timeout: Number(process.env.TEST_PATIENCE) } },
    projects: [
      // Tests without screens share a window and all loaded modules, because loading takes longer than they
      // do.
      {
        extends: true,
        test: {
          name: 'functions',
          include: ['{src,pages,sandbox,build}/**/*.test.ts'],
          exclude: replacing,
          isolate: false,
        },
      },
      // Each of the others has its own window and modules. A process for each file would double the time.
      {
        extends: true,
        test: { name: 'screens', include: ['src/**/*.test.tsx', ...replacing], pool: 'vmThreads' },
      },
    ],
  },
});
