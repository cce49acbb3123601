/*
 * Opens tracks that are shown as maps in frames and uses them as a learner would, with mouse,
 * keyboard and touch. `openTrack` logs in and goes to a track, `mapOf` reaches into its frame, and
 * `boxOf` turns a place inside the scaled frame into a point on the screen. Each test begins with
 * a reset world without attempts, which is why progress starts at 0. Faults and removed tracks
 * have to be set up before the track opens.
 */
import type { Locator, Page } from 'playwright-core';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { removeTrack } from '../../sandbox/world/tracks';
import { type Application, startApplication } from './application';

let application: Application;
beforeAll(async () => {
  application = await startApplication({ opensOffline: true });
});
afterAll(() => application.stop());
beforeEach(() => {
  application.sandbox.reset();
  const aurora = application.sandbox.world.instances.find(({ customer_id }) => customer_id === 'aurora')!;
  // Has to follow the reset. Without attempts, pins say "Não iniciado" and the bar stands at 0.
  aurora.attempts = [];
});

async function openTrack(trackId: number, options = {}): Promise<Page> {
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=nara', options);
  await page.getByText('Expedição do café').first().waitFor();
  // Takes the origin from the open page, since a test can choose another host through `options`.
  await page.goto(`${new URL(page.url()).origin}/#/competition/215/track/${trackId}`);
  return page;
}

const mapOf = (page: Page, title: string) => page.frameLocator(`iframe[title="${title}"]`);

/** Position of an element of the map on the screen. Playwright ignores that the frame is scaled. */
async function boxOf(page: Page, title: string, part: Locator) {
  const frame = page.locator(`iframe[title="${title}"]`);
  // The rectangle's width includes the scaling, while `offsetWidth` is the width before it. A
  // frame laid out 1000 pixels wide and drawn 360 wide has a scale of 0.36.
  const { scale, x, y } = await frame.evaluate((element: HTMLElement) => {
    const { width, left, top } = element.getBoundingClientRect();
    return { scale: width / element.offsetWidth, x: left, y: top };
  });
  // Measured from the frame's own corner, in unscaled pixels. `toJSON` makes a plain object that
  // can leave the browser.
  const inside = await part.evaluate((element) => element.getBoundingClientRect().toJSON() as DOMRect);
  // With a scale of 0.5 and a frame that begins at 100, a part at 200 that is 40 wide gets `left`
  // 200 and `width` 20, so its centre is at 210.
  const [left, width] = [x + inside.x * scale, inside.width * scale];
  return { left, width, x: left + width / 2, y: y + (inside.y + inside.height / 2) * scale };
}

test('a learner plays a module from a map, sees its pin and progress change, and opens another track', async () => {
  const page = await openTrack(21501);
  const map = mapOf(page, 'Volta ao mundo do café');
  const bar = map.getByRole('progressbar');
  // The focus alone shows the details of the module. It also has to stay on the pin for the Enter
  // key below.
  await map.getByRole('button', { name: 'Desembarque, Não iniciado' }).focus();
  await map.locator('#box-infos').getByText('Término').waitFor();
  expect(await bar.getAttribute('aria-valuenow')).toBe('0');

  await page.keyboard.press('Enter');
  await page.getByText('Olhar, sorrir e dizer que já atende').click();
  await page.getByTestId('Activity__Confirm').click();
  await page.getByRole('alertdialog').getByRole('button').click();
  await page.getByTestId('ActivityResult__Continue').click();

  await map.getByRole('button', { name: 'Desembarque, Aprovado' }).waitFor();
  // Polls, because the bar may change later than the pin does.
  await expect.poll(() => bar.getAttribute('aria-valuenow')).toBe('23');
  const link = map.getByRole('button', { name: 'Ir para a trilha: Ilha dos métodos' });
  const { x, y } = await boxOf(page, 'Volta ao mundo do café', link);
  // Clicks at the computed point, as Playwright's own click on the element would miss it in a
  // scaled frame.
  await page.mouse.click(x, y);
  await mapOf(page, 'Ilha dos métodos').getByRole('button', { name: 'Prensa e coador' }).waitFor();
  expect(page.url()).toContain('/competition/215/track/21502');
});

test('on a small phone all of a map is in reach, and a page made by hand starts a module with one tap', async () => {
  const phone = { viewport: { width: 360, height: 640 }, hasTouch: true, isMobile: true };
  const page = await openTrack(21501, phone);
  const pins = mapOf(page, 'Volta ao mundo do café').locator('.pin');
  // `all` doesn't wait for elements, so without this the loop could run over no pins and check
  // nothing.
  await pins.first().waitFor();
  for (const pin of await pins.all()) {
    const { left, width } = await boxOf(page, 'Volta ao mundo do café', pin);
    expect(left).toBeGreaterThanOrEqual(0);
    // A pin that begins at 340 and is 30 wide would end at 370, outside the screen.
    expect(left + width).toBeLessThanOrEqual(360);
  }

  await page.goto(`${application.address}/#/competition/215/track/21504`);
  const spot = mapOf(page, 'Primeira colheita').getByRole('button', { name: 'Peneira' });
  await spot.waitFor();
  const { x, y } = await boxOf(page, 'Primeira colheita', spot);
  // Browsers only send taps to a frame of another site after drawing it.
  await page.waitForTimeout(300);
  await page.touchscreen.tap(x, y);
  await page.getByTestId('Activity__Confirm').waitFor();
});

test('on a laptop a map in full size begins at its left edge, and says where a pin leads to no track', async () => {
  const aurora = application.sandbox.world.instances.find(({ customer_id }) => customer_id === 'aurora')!;
  // Done before the page opens, so the application learns of no such track. The pin's label then
  // lacks the name of its target.
  removeTrack(aurora, '21502');
  const page = await openTrack(21503, { viewport: { width: 1366, height: 768 } });
  const pin = mapOf(page, 'Atlas da Aurora').getByRole('button', { name: 'Ir para a trilha, 0%' });
  await pin.waitFor();
  const edgeOf = (part: string) =>
    page.locator(part).evaluate((element) => element.getBoundingClientRect().left);
  // The edge of the surrounding box is measured once, and the map's edge is polled until it is the
  // same.
  await expect.poll(() => edgeOf('.TrackExternal__map')).toBe(await edgeOf('.TrackExternal__place--full'));
  await pin.press('Enter');
  await page.getByText('Esta trilha não está disponível neste ambiente.').waitFor();
  expect(page.url()).toContain('/track/21503');
});

test("maps know the application on a company's own host", async () => {
  const page = await openTrack(21501, { host: '127.0.0.1' });
  const bar = mapOf(page, 'Volta ao mundo do café').getByRole('progressbar');
  // The attribute is missing until the map has received its data, so even a 0 shows that the two
  // are in touch.
  await expect.poll(() => bar.getAttribute('aria-valuenow')).toBe('0');
  await page.goto(`${new URL(page.url()).origin}/#/competition/215/track/21504`);
  await mapOf(page, 'Primeira colheita').getByRole('button', { name: 'Peneira' }).press('Enter');
  await page.getByTestId('Activity__Confirm').waitFor();
});

test('a double click on a pin opens its module once, and Back leads to the map', async () => {
  const page = await openTrack(21501);
  const pin = mapOf(page, 'Volta ao mundo do café').getByRole('button', { name: /Desembarque/ });
  await pin.waitFor();
  const { x, y } = await boxOf(page, 'Volta ao mundo do café', pin);
  // If both clicks opened the module, a single step back would lead to the module again and not to
  // the map.
  await page.mouse.dblclick(x, y);
  await page.getByTestId('Activity__Confirm').waitFor();
  await page.goBack();
  await pin.waitFor();
});

test('the progress bar of a map that opened without a network fills once that is back', async () => {
  application.sandbox.faults.add({ on: 'GET /api/*/competitions/trackStatus/*', drop: true, times: 9 });
  const page = await openTrack(21501);
  const bar = mapOf(page, 'Volta ao mundo do café').getByRole('progressbar');
  await page.getByText(/^Sem conexão/).waitFor();
  // No value at all differs from 0, which would claim that the progress is known.
  expect(await bar.getAttribute('aria-valuenow')).toBeNull();
  application.sandbox.faults.clear();
  // The browser only reports a return of the network after a loss, so it goes offline for a
  // moment. The faults are cleared first, so that requests made on the return succeed.
  await page.context().setOffline(true);
  await page.context().setOffline(false);
  await expect.poll(() => bar.getAttribute('aria-valuenow')).toBe('0');
});

test.each([
  ['page', ['GET /files/aurora/trilhas/**', 'GET /api/filemanagerurl/geturl']],
  ['data', ['GET /files/aurora/trilhas/trilha21501/data.js']],
])('a map without its %s shows its modules', async (_, missing) => {
  for (const on of missing) application.sandbox.faults.add({ on, status: 403 });
  const page = await openTrack(21501);
  await page.getByText('O mapa não abriu').waitFor();
  expect(await page.locator('iframe').isVisible()).toBe(false);
  // Locators of the page don't look into frames, so this button belongs to the list that the
  // application shows in place of the map.
  await page
    .getByRole('button', { name: /Desembarque/ })
    .first()
    .click();
  await page.getByTestId('Activity__Confirm').waitFor();
});
