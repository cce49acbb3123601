import type { Page } from 'playwright-core';
import { afterEach } from 'vitest';
import { applications } from './application';

/** Tells what a page shows at the end of a failed test. */
async function describePage(page: Page) {
  const text = await page.ariaSnapshot({ timeout: 5000 }).catch(String);
  return `${page.url()}\n${text}`;
}

// Closes the pages of each test, because they would keep running and slow down the next test.
afterEach(async ({ task }) => {
  const isFailed = task.result?.state === 'fail';
  for (const { pages, closePages, sandbox } of applications) {
    if (isFailed) for (const page of pages()) console.log(await describePage(page));
    await closePages();
    // A failed test may leave changed data behind.
    if (isFailed) sandbox.reset();
  }
});
