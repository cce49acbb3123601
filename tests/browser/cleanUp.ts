import type { Frame } from 'playwright-core';
import { afterEach } from 'vitest';
import { applications } from './application';

/** Tells what a page, or a frame in it, shows at the end of a failed test. */
async function describeFrame(frame: Frame) {
  const text = await frame.locator('body').ariaSnapshot({ timeout: 5000 }).catch(String);
  return `${frame.url()}\n${text}`;
}

// Closes the pages of each test, because they would keep running and slow down the next test.
afterEach(async ({ task }) => {
  const isFailed = task.result?.state === 'fail';
  for (const { pages, closePages, sandbox } of applications) {
    if (isFailed) {
      for (const frame of pages().flatMap((page) => page.frames())) console.log(await describeFrame(frame));
    }
    await closePages();
    // A failed test may leave changed data behind.
    if (isFailed) sandbox.reset();
  }
});
