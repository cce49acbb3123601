/*
 * Drives the store and one module in a browser against a sandbox server, and checks the screen as
 * well as the sandbox's own records. One application serves every test here, and its sandbox is
 * reset before each of them, so balances and stocks can be written as fixed numbers. A test enters
 * as the learner, moves by hash address with `go`, and compares what `pictureOf` and `coinsOf`
 * read before and after a purchase. Responses are lost, delayed or raced on purpose, because the
 * main rule under test is that one purchase is charged once.
 */
import type { Page, Route } from 'playwright-core';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { type Application, startApplication } from './application';

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());
beforeEach(() => application.sandbox.reset());

const enter = () => application.open('/_sandbox/enter?customerId=aurora&login=ana');
const go = (page: Page, path: string) => page.goto(`${application.address}/#/competition/201${path}`);
/**
 * Cuts the avatar's file name out of the inline background image, so that pictures in different
 * places can be compared. An image at `/x/avatares/a-1.png?v=2` gives `avatares/a-1.png`, because
 * the pattern stops at the question mark. Without a match the result is undefined.
 */
const pictureOf = (page: Page, place: string) =>
  page
    .locator(`${place} .ProfilePicture`)
    .first()
    .evaluate((element) => /avatares\/[\w.-]+/.exec(element.style.backgroundImage)?.[0]);
const coinsOf = (page: Page) => page.locator('.UserRating__body__col3 strong').innerText();

test('a learner buys a hat once, and all their pictures show it', async () => {
  const page = await enter();
  await go(page, '/store');
  await page.getByRole('button', { name: 'Chapéu', exact: true }).click();
  const before = await pictureOf(page, '.ItemStore');
  const ownPicture = page.locator('.ItemStore .ProfilePicture').first();
  // The whole style is kept here, not just the file name, so any change to the picture after the
  // failed save shows.
  const address = await ownPicture.getAttribute('style');
  const faces = '**/geturl?url=*rosto*';
  await page.route(faces, (route) => route.abort());
  await page.getByRole('button', { name: /Chapéu de festa/ }).click();
  const dialog = page.getByRole('dialog');
  await dialog.getByRole('button', { name: 'Verde', exact: true }).click();
  // The application must not save an avatar whose face failed to load.
  await dialog.getByRole('button', { name: 'Confirmar' }).click();
  // The notification proves that the application has dealt with the failed image. Comparing the
  // picture earlier would pass before anything could have changed.
  await page.locator('.NotificationItem').first().waitFor();
  expect(await ownPicture.getAttribute('style')).toBe(address);
  // The dialog is still open with the green hat chosen, so the same choice can be confirmed again
  // once faces load.
  await page.unroute(faces);
  // Two quick clicks must still buy one hat. The balance of 300 below would be lower after a
  // second charge.
  await dialog.getByRole('button', { name: 'Confirmar' }).dblclick();
  await dialog.waitFor({ state: 'detached' });

  await expect.poll(() => coinsOf(page)).toBe('300');
  await expect.poll(() => pictureOf(page, '.ItemStore')).not.toBe(before);
  // Read only after the poll has seen a new picture, because this value is the reference for the
  // other places.
  const now = await pictureOf(page, '.ItemStore');
  expect(await pictureOf(page, '.UserAvatar')).toBe(now);
  await go(page, '/leaderboard');
  await page.getByRole('button', { name: 'Individual' }).click();
  const own = page.locator('.LeaderboardItem').filter({ hasText: 'Ana Ribeiro' }).first();
  await own.waitFor();
  expect(await own.innerHTML()).toContain(now);

  await go(page, '/store');
  await page.getByRole('button', { name: 'Chapéu', exact: true }).click();
  // The name of the button tells whether the hat is worn: it holds "Tirar" while it is on and
  // "Usar" after it has been taken off. The balance must stay at 300 through this change.
  await page.getByRole('button', { name: /Chapéu de festa.*Tirar/ }).click();
  await dialog.getByRole('button', { name: 'Confirmar' }).click();
  await page.getByRole('button', { name: /Chapéu de festa.*Usar/ }).waitFor();
  expect(await coinsOf(page)).toBe('300');
});

test('buying a product costs coins and doesn’t change the learner’s picture', async () => {
  const page = await enter();
  await go(page, '/store');
  await page.getByRole('button', { name: 'Produtos', exact: true }).click();
  const before = await pictureOf(page, '.ItemStore');
  await page.getByRole('button', { name: /Caneca esmaltada/ }).click();
  // The purchase arrives, but the service's response is lost. A second request would charge the learner
  // again.
  const loseAnswer = async (route: Route) => {
    // The order matters: `fetch` lets the server carry out the purchase, and `abort` then shows
    // the page a network failure.
    await route.fetch();
    await route.abort();
  };
  // Only the first request loses its response. A repeated one would reach the server normally and
  // show up in the stock and the balance.
  await page.route('**/SetAvatarItems.aspx*', loseAnswer, { times: 1 });
  await page.getByRole('dialog').getByRole('button', { name: 'Confirmar' }).click();
  await page.getByRole('dialog').waitFor({ state: 'detached' });
  // One purchase leaves 7 in stock and 1 bought. A second charge would show 6 and 2 instead.
  await page.getByRole('button', { name: /em estoque: 7.*comprada: 1.*Caneca/ }).waitFor();
  await expect.poll(() => coinsOf(page)).toBe('220');
  expect(await pictureOf(page, '.ItemStore')).toBe(before);

  // A reload before the response arrives must not cause a second charge, either.
  application.sandbox.faults.add({ on: 'POST /ws/SetAvatarItems.aspx', delay: 5000 });
  await page.getByRole('button', { name: /Caneca esmaltada/ }).click();
  // Starts listening before the click, since a request sent during the click would otherwise be
  // missed.
  const asked = page.waitForRequest('**/SetAvatarItems.aspx*');
  await page.getByRole('dialog').getByRole('button', { name: 'Confirmar' }).click();
  // Reloading before the request has left would cancel the purchase, and the test would no longer
  // cover a late response.
  await asked;
  await page.reload();
  await page.getByRole('button', { name: 'Produtos', exact: true }).click();
  await page.getByRole('button', { name: /Caneca esmaltada/ }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Confirmar' }).click();
  await page.getByRole('dialog').waitFor({ state: 'detached' });
  // Confirm was pressed before and after the reload, yet the stock falls by one, from 7 to 6, and
  // the bought count rises from 1 to 2.
  await page.getByRole('button', { name: /em estoque: 6.*comprada: 2.*Caneca/ }).waitFor();
});

test('two tabs that buy different products at once get both', async () => {
  const tabs = [await enter()];
  // A page of the same context shares cookies and storage with the first, so it needs no sign-in
  // of its own.
  tabs.push(await tabs[0]!.context().newPage());
  for (const [place, product] of [/Caneca esmaltada/, /Café da safra/].entries()) {
    const tab = tabs[place]!;
    await go(tab, '/store');
    await tab.getByRole('button', { name: 'Produtos', exact: true }).click();
    await tab.getByRole('button', { name: product }).click();
    // Both dialogs must be ready to confirm before either is clicked. Otherwise the second tab
    // could load its data after the first purchase, and the two would not compete.
    await tab
      .getByRole('dialog')
      .getByRole('button', { name: 'Confirmar' })
      .and(tab.locator(':enabled'))
      .waitFor();
  }
  const account = application.sandbox.world.instances
    .flatMap(({ accounts }) => accounts)
    .find(({ user_id }) => user_id === 101)!;
  const before = account.purchases.length;
  // Clicks in both tabs before waiting for either dialog to close, so that the purchases can
  // overlap.
  for (const tab of tabs) await tab.getByRole('dialog').getByRole('button', { name: 'Confirmar' }).click();
  for (const tab of tabs) await tab.getByRole('dialog').waitFor({ state: 'detached' });
  expect(account.purchases).toHaveLength(before + 2);
  await tabs[0]!.context().close();
});

test('the last answer of a module unlocks clothes, and the learner puts them on', async () => {
  const page = await enter();
  // Delays the code of the achievement's dialog until the learner has left the module.
  await page.route('**/NewAchievements*', async (route) => {
    await page.waitForURL(/track/);
    await route.continue();
  });
  await go(page, '/round/2010104');
  for (const answer of ['A casca sai antes da secagem', 'Com casca e polpa']) {
    await page.getByText(answer).click();
    await page.getByTestId('Activity__Confirm').click();
    await page.getByRole('alertdialog').getByRole('button').click();
  }
  await page.getByTestId('ActivityResult__Continue').click();
  await page.locator('.Confetti').waitFor({ state: 'attached' });
  await page.locator('.NotificationItem--thumb').getByText('Sol no terreiro').waitFor();
  const unlocked = page.getByRole('dialog', { name: 'Item desbloqueado!' });
  await unlocked.getByText('Jaqueta de equipe').waitFor();
  // The second click of the pair must not dismiss the next item too: the headphones still have to
  // appear after the jacket is declined.
  await unlocked.getByRole('button', { name: 'Cancelar' }).dblclick();
  await unlocked.getByText('Fones de ouvido').waitFor();
  await unlocked.getByRole('button', { name: 'Confirmar' }).click();
  await unlocked.waitFor({ state: 'detached' });

  const { accounts } = application.sandbox.world.instances.find(
    ({ customer_id }) => customer_id === 'aurora',
  )!;
  // Reads the avatar from the sandbox's records, which shows that the choice was saved and not
  // merely drawn. If no avatar exists, `worn` is undefined and the check below fails.
  const worn = accounts.find(({ user_id }) => user_id === 101)?.avatar?.items.map(({ id }) => id);
  expect(worn).toContain(707);
  expect(worn).not.toContain(609);
});
