/*
 * Checks in a real browser how a long gallery grows, loads its pictures, scrolls, and keeps its
 * place. The tests sign in through openGallery and then measure boxes on the screen. Most
 * measurements are polled, because rows and positions settle only after the page has drawn them.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type Application, startApplication } from './application';

const GALLERY = '/#/competition/213/track/21301';

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());

/**
 * Signs in first, then moves to the gallery by changing the address. The heading shows that the
 * first rows are there.
 */
async function openGallery(address = GALLERY): Promise<Page> {
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=ana');
  await page.getByText('Do grão à xícara').waitFor();
  await page.goto(application.address + address);
  await page.getByRole('heading', { name: 'Coado no pano da casa' }).waitFor();
  return page;
}

const rowsOf = (page: Page) => page.locator('.TrackThumbnailTrack');

test('a gallery of 120 tracks grows as the learner goes down, and loads only the pictures near them', async () => {
  const page = await openGallery();
  await page.locator('#track-21302').getByText('não é mais válido').waitFor();
  // Each scroll to the end adds up to 50 rows: 50, then 100, then the remaining 20.
  for (const count of [50, 100, 120]) {
    await expect.poll(() => rowsOf(page).count()).toBe(count);
    if (count === 50) {
      const pictures = page.locator('.TrackThumbnailTrackRound img');
      // A picture has a natural width of 0 until it is loaded. The last loaded one must come
      // before position 75 in the document.
      const loaded = await pictures.evaluateAll((all) =>
        (all as HTMLImageElement[]).map(({ naturalWidth }) => naturalWidth > 0),
      );
      expect(loaded.lastIndexOf(true)).toBeLessThan(75);
    }
    await page.evaluate(() => window.scrollTo(0, document.documentElement.scrollHeight));
  }
});

test('an address leads to a row far down, whose strip can be dragged without starting a module', async () => {
  // The address then has two # signs. For the browser the second is just part of the text after
  // the first, so the application itself has to find the row.
  const page = await openGallery(`${GALLERY}#track-21380`);
  const row = page.locator('#track-21380');
  await expect.poll(async () => (await row.boundingBox())?.y).toBeLessThan(200);

  const card = row.getByRole('button', { name: /Água no ponto/ });
  await expect.poll(async () => (await card.boundingBox())?.y).toBeGreaterThan(0);
  const { x, y } = (await card.boundingBox())!;
  await page.mouse.move(x + 60, y + 40);
  await page.mouse.down();
  // Drags 40 pixels to the left in four moves of 10. The check below asks for more than 30, which
  // leaves some tolerance.
  await page.mouse.move(x + 20, y + 40, { steps: 4 });
  await page.mouse.up();
  expect((await card.boundingBox())!.x).toBeLessThan(x - 30);
  // Letting go of the mouse over the card must not count as a click. The real click after it still
  // has to work.
  expect(page.url()).toContain('/track/');

  await card.click();
  await page.waitForURL(/\/round\/2138003\//);
});

test('Back from a module leads to where the learner was in the gallery, not to the row that its address names', async () => {
  const page = await openGallery(`${GALLERY}#track-21380`);
  const row = page.locator('#track-21376');
  const topOf = async () => (await row.boundingBox())?.y ?? 0;
  await expect.poll(async () => (await page.locator('#track-21380').boundingBox())?.y).toBeLessThan(200);
  await row.scrollIntoViewIfNeeded();
  const top = await topOf();
  await row.getByRole('button', { name: /Água no ponto/ }).click();
  await page.waitForURL(/\/round\//);
  // Going back before the gallery has gone would let the next wait find the old row.
  await row.waitFor({ state: 'detached' });
  await page.goBack();
  await row.waitFor();
  // Browsers only estimate the height of rows outside the window, so the place may differ a little.
  await expect.poll(async () => Math.abs((await topOf()) - top)).toBeLessThan(100);
});
