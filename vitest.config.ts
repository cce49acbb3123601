import { fileURLToPath } from 'node:url';
import react from '@vitejs/plugin-react';
import { defineConfig } from 'vitest/config';

// Far from the service's time zone, so that tests fail where code uses the device's zone by mistake.
process.env.TZ = 'Asia/Tokyo';

export default defineConfig({
  plugins: [react()],
  resolve: { alias: { '~': fileURLToPath(new URL('./src', import.meta.url)) } },
  test: {
    include: ['src/**/*.test.{ts,tsx}', 'pages/**/*.test.ts', 'sandbox/**/*.test.ts', 'build/**/*.test.ts'],
    environment: 'jsdom',
    setupFiles: ['tests/setup.ts'],
    css: false,
    maxWorkers: '100%',
    testTimeout: 120_000,
    expect: { poll: { timeout: 30_000 } },
  },
});
