import { afterEach } from 'vitest';
import { applications } from './application';

// Closes the pages of each test, because they would keep running and slow down the next test.
afterEach(async ({ task }) => {
  for (const { closePages, sandbox } of applications) {
    await closePages();
    // A failed test may leave changed data behind.
    if (task.result?.state === 'fail') sandbox.reset();
  }
});
