import { fileURLToPath } from 'node:url';
import { partition } from 'es-toolkit';
import { defineConfig } from 'vitest/config';
import { BaseSequencer, type TestSpecification } from 'vitest/node';

const LONGEST = /(untouchedScreens|screens|releases|courses|frame|twoDevices|signIn|making)\.test/;

/** Starts the longest test files first, so that none of them runs alone at the end. */
class LongestFirst extends BaseSequencer {
  override async sort(files: TestSpecification[]) {
    const [longest, others] = partition(await super.sort(files), ({ moduleId }) => LONGEST.test(moduleId));
    return [...longest, ...others];
  }
}

/** Tests the built application in a real browser. */
export default defineConfig({
  resolve: { alias: { '~': fileURLToPath(new URL('./src', import.meta.url)) } },
  test: {
    include: ['tests/browser/**/*.test.ts'],
    environment: 'node',
    setupFiles: ['tests/browser/cleanUp.ts'],
    testTimeout: 300_000,
    hookTimeout: 120_000,
    expect: { poll: { timeout: 60_000 } },
    maxWorkers: '100%',
    // Test files share the modules of the stand-in back end, because loading it takes seconds. Each file
    // starts its own.
    isolate: false,
    sequence: { sequencer: LongestFirst },
  },
});
