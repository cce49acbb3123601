// Runs all checks that must pass before a change is merged, the quickest first.
import { spawnSync } from 'node:child_process';
import { ensureBrowser } from './browser.mjs';

/**
 * The build must precede the size check, which reads `dist/` and `.build/manifest.json`.
 */
const STEPS = [
  ['Lint and format', 'npx', ['biome', 'ci', '--error-on-warnings']],
  ['Imports and file names', 'node', ['scripts/checkFloors.mjs']],
  ['Types', 'npx', ['tsc', '--noEmit']],
  ['Unit tests', 'npx', ['vitest', 'run']],
  ['Build', 'npx', ['vite', 'build', '--logLevel', 'warn']],
  ['Size of the sign-in page', 'node', ['scripts/size.mjs']],
  ['Roads in a real browser', 'npx', ['vitest', 'run', '--config', 'vitest.browser.config.ts']],
];

/**
 * Runs before the steps, so a browser that can't be found or installed stops the run at once.
 */
const browser = ensureBrowser();
for (const [title, command, args] of STEPS) {
  console.log(`\n── ${title}`);
  const started = Date.now();
  // `findBrowser` prefers CHROMIUM_PATH, so child processes that call it get this same browser.
  const { status } = spawnSync(command, args, {
    stdio: 'inherit',
    env: { ...process.env, CHROMIUM_PATH: browser, TEST_PATIENCE: '60000' },
  });
  if (status !== 0) {
    console.error(`\n${title}: failed.`);
    // The status is null if a signal ended the command or it couldn't start; that counts as 1.
    process.exit(status ?? 1);
  }
  console.log(`${title}: ${Math.round((Date.now() - started) / 1000)} s`);
}
