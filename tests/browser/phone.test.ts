/*
 * Runs the application in a phone-sized touch browser and checks what survives reloads, lost
 * connections, turning the phone and the Back button. One application serves the whole file, and
 * its sandbox is reset before each test, so a test may change the world without cleaning up. A
 * test opens a signed-in page, moves through the application by changing the address's hash, and
 * then checks either the page or the sandbox's world, which lives in the test's own process. The
 * offline tests share a helper that stops halfway through a module and leaves it to them when to
 * reconnect and when to give the last answer.
 */
import type { Page, Route } from 'playwright-core';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { type Application, startApplication } from './application';

/**
 * Passed to `application.open` as the browser's options. Tests that need a phone on its side or no
 * service worker spread it and override one property, so a change here reaches them too.
 */
const PHONE = { viewport: { width: 360, height: 640 }, hasTouch: true, isMobile: true };

let application: Application;
beforeAll(async () => {
  application = await startApplication({ opensOffline: true });
});
afterAll(() => application.stop());
beforeEach(() => application.sandbox.reset());

const enter = () => application.open('/_sandbox/enter?customerId=aurora&login=ana', PHONE);
/**
 * Resolving a bare hash against the current address keeps its origin, path and query. The browser
 * then stays in the same document, so this also works offline and keeps what the page holds in
 * memory.
 */
const go = (page: Page, place: string) => page.goto(new URL(`#/competition/${place}`, page.url()).href);
/**
 * Looks through the attempts of all instances and takes the last one in the list, so a repeated
 * module yields its latest attempt. Without an attempt the result is an empty list, which lets a
 * test compare before anything was sent. The number 101 is the user that the tests sign in as
 * `ana`.
 */
const answersTo = (roundId: number) =>
  application.sandbox.world.instances
    .flatMap(({ attempts }) => attempts)
    .findLast(({ round_id, user_id }) => round_id === roundId && user_id === 101)?.answers ?? [];

/**
 * Sends raw touch events through Chromium's DevTools protocol, so it needs a Chromium browser. The
 * finger stays at a height of 150 pixels and moves only sideways.
 */
async function swipe(page: Page, from: number, to: number) {
  const finger = await page.context().newCDPSession(page);
  // Called without a position, as for `touchEnd`, it sends an empty list of points, which is what
  // the protocol expects once the finger has left the screen.
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...at: number[]) =>
    finger.send('Input.dispatchTouchEvent', { type, touchPoints: at.map((x) => ({ x, y: 150 })) });
  await touch('touchStart', from);
  // Four equal steps, the last exactly on `to`: from 300 to 60 the finger passes 240, 180, 120 and
  // 60. A single jump would give the page no movement to follow.
  for (let step = 1; step <= 4; step += 1) await touch('touchMove', from + ((to - from) * step) / 4);
  await touch('touchEnd');
}

test('an unsent answer is there after a reload, and only Confirm sends it', async () => {
  const page = await enter();
  await go(page, '201/track/20102');
  await go(page, '201/round/2010201');
  const choice = page.getByLabel('Ele perde água');
  // `force` skips Playwright's checks that the input itself is visible and receives the click,
  // which inputs drawn by their labels may fail.
  await choice.check({ force: true });
  await swipe(page, 300, 60);
  await page.getByLabel('Reação de Maillard').waitFor();
  await swipe(page, 60, 300);
  await choice.waitFor();
  expect(await choice.isChecked()).toBe(true);
  // Swiping to the next question and back must not have sent the choice. The check after Confirm
  // polls instead, because the answer reaches the world some time after the click.
  expect(answersTo(2010201)).toEqual([]);
  await page.getByTestId('Activity__Confirm').click();
  await expect.poll(() => answersTo(2010201)).toHaveLength(1);

  await go(page, '201/track/20103');
  await go(page, '201/round/2010306');
  const text = page.getByRole('textbox', { name: 'O que faltou?' });
  await text.fill('Mais tempo');
  await page.goBack();
  // The old field has to be gone first; otherwise the wait after `goForward` could be met by the
  // field that is about to disappear.
  await text.waitFor({ state: 'detached' });
  await page.goForward();
  await text.waitFor();
  // A reload drops everything the page held in memory, so the text can only come back from
  // something that outlives the document.
  await page.reload();
  await text.waitFor();
  expect(await text.inputValue()).toBe('Mais tempo');
  expect(answersTo(2010306)).toEqual([]);
});

/** Answers one of a module's two questions offline, in the mobile shell. */
async function beginOffline() {
  // Home, track and module are opened in turn while there is still a connection, and each is given
  // time to show its contents before the next step.
  const page = await application.open('/_sandbox/shell?customerId=aurora&login=ana', PHONE);
  await page.getByText('Do grão à xícara').first().waitFor();
  await go(page, '201/track/20101');
  await page.getByText('Secagem no terreiro').first().waitFor();
  await go(page, '201/round/2010104');
  const answer = async (text: string) => {
    await page.getByLabel(text).check({ force: true });
    await page.getByTestId('Activity__Confirm').click();
  };
  await page.getByLabel('A casca sai antes da secagem').waitFor();
  // The connection goes once the first question is visible. The second question, awaited below,
  // then shows that the first answer was accepted without the network.
  await page.context().setOffline(true);
  await answer('A casca sai antes da secagem');
  await page.getByLabel('Com casca e polpa').waitFor();
  const question = page.getByRole('alertdialog', { name: /respondidas enquanto estava offline/ });
  // The last answer is handed back as a function, so that one test can give it after reconnecting
  // and the other while still offline. `question` is a locator, looked up anew at each use, so it
  // may be returned before the dialog exists.
  return { page, question, answerLast: () => answer('Com casca e polpa') };
}

test('a module answered partly offline asks for the missing answers, and ends', async () => {
  const { page, question, answerLast } = await beginOffline();
  await page.context().setOffline(false);
  await question.waitFor();
  // Escape turns the question down while an answer is still missing. The click on Confirmar
  // further down waits until the question is there once the module is fully answered.
  await page.keyboard.press('Escape');
  await answerLast();
  await question.getByRole('button', { name: 'Confirmar' }).click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'OK' }).click();
  await page.getByText('Módulo concluído!').waitFor();
});

test('the points on the home rise when answers are sent in the background', async () => {
  const { page, question, answerLast } = await beginOffline();
  await answerLast();
  await page.goto(new URL('#/home', page.url()).href);
  await page.context().setOffline(false);
  // Matches texts such as "1.250/12.000". The pattern is applied again at each poll, so the points
  // must stay between 1.000 and 1.999 after the rise too, or the locator finds nothing.
  const points = page.getByText(/^1\.\d{3}\/12\.\d{3}$/);
  // Read after reconnecting but before Confirmar, so that the rise can be put down to the answers
  // sent by that click.
  const before = await points.innerText();
  await question.getByRole('button', { name: 'Confirmar' }).click();
  await expect.poll(() => points.innerText()).not.toBe(before);
});

test('with text at 200 %, a learner buys an item and starts a module', async () => {
  const page = await enter();
  const devTools = await page.context().newCDPSession(page);
  // Chromium's standard size is 16 pixels, so 32 makes 200 %. Sizes given in pixels don't follow
  // this setting, unlike those relative to the browser's text.
  await devTools.send('Page.setFontSizes', { fontSizes: { standard: 32 } });
  await go(page, '201/store');
  // Without `exact`, the name would also match the button of "Chapéu de festa", and Playwright
  // refuses to click when a locator finds two elements.
  await page.getByRole('button', { name: 'Chapéu', exact: true }).click();
  await page.getByRole('button', { name: /^Chapéu de festa/ }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Confirmar' }).click();
  await page.getByText('Chapéu de festa: compra concluída').waitFor();

  await go(page, '202/track/20201');
  await page.getByRole('button', { name: /Fechar o pedido/ }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Confirmar' }).click();
  await page.getByText('Iniciar módulo').click();
  await page.getByRole('group', { name: 'Atividade 1 de 3' }).waitFor();
});

test('turning the phone keeps the page’s scroll position and the focused field', async () => {
  const page = await enter();
  const turn = (width: number, height: number) => page.setViewportSize({ width, height });
  // The contents must be there before scrolling, because the browser limits `scrollTo` to the
  // height the page has at that moment.
  await page.getByText('Do grão à xícara').first().waitFor();
  await page.evaluate(() => window.scrollTo(0, 300));
  await turn(640, 360);
  // A poll would pass at once on the position from before the turn, so a fixed pause gives the
  // page time to lay itself out and possibly lose its place.
  await page.waitForTimeout(300);
  expect(await page.evaluate(() => window.scrollY)).toBeGreaterThan(200);

  await turn(360, 640);
  await page.goto(new URL('#/home/profile', page.url()).href);
  const field = page.getByRole('textbox', { name: 'E-mail' });
  // Typing focuses the field, which is what the page has to keep in view from here on.
  await field.pressSequentially('x');
  await turn(640, 360);
  // The window is now 360 pixels high, so a top edge above 340 means that the field is in view.
  // With the keyboard open the height is 170 and the limit 150.
  await expect.poll(async () => (await field.boundingBox())!.y).toBeLessThan(340);

  // Simulates an open on-screen keyboard, which takes half of the window's height.
  await turn(360, 340);
  await turn(640, 170);
  await expect.poll(async () => (await field.boundingBox())!.y).toBeLessThan(150);
});

test('the support chat lies beside the answers of a phone on its side, not over them', async () => {
  const page = await application.open('/_sandbox/enter?customerId=veloz&login=rafael', {
    ...PHONE,
    viewport: { width: 640, height: 360 },
  });
  await page.getByText('Direção segura').first().waitFor();
  await go(page, '401/track/40102');
  await go(page, '401/round/4010204');
  const chat = await page.locator('#support-chat').boundingBox();
  const answer = await page.getByLabel('Quase setenta').boundingBox();
  // Compares the answer's left edge with the chat's right edge: a chat at 10 that is 200 wide
  // requires an answer beyond 210.
  expect(answer!.x).toBeGreaterThan(chat!.x + chat!.width);
});

test('Back closes what is open, the topmost first, and only then leaves the page', async () => {
  const page = await enter();
  // Counts visible dialogs and menus. The selector compares the whole role, so an `alertdialog`
  // isn't counted.
  const open = () => page.locator('[role="dialog"], [role="menu"]').filter({ visible: true }).count();
  // `history.back()` returns before the page has reacted, so the number of layers still open is
  // polled until it equals `left`.
  const goBack = async (left: number) => {
    await page.evaluate(() => history.back());
    await expect.poll(open).toBe(left);
  };
  // Visited only to lie below the store in the history: once the store's layers are closed, one
  // more Back has to arrive here.
  await go(page, '201/track/20103');
  await go(page, '201/store');
  await page.locator('.ItemStoreItem').first().click();
  await page.getByRole('dialog').waitFor();
  await goBack(0);
  await page.locator('.NavbarFooter').getByText('Mais').click();
  await goBack(0);
  expect(page.url()).toMatch(/store$/);
  await page.evaluate(() => history.back());
  await page.waitForURL(/track\/20103$/);

  // Opens a document in a module, to check that Back closes only the document and doesn't leave the module.
  await go(page, '201/round/2010301');
  await page.getByRole('button', { name: 'Acessar' }).click();
  await page.getByRole('dialog').waitFor();
  await goBack(0);
  expect(page.url()).toContain('/round/2010301');

  // Opens another site before the application, to check that the browser's Back still leads there.
  await page.goto('about:blank');
  // The address is written out because `go` resolves against the current page, and a hash added to
  // `about:blank` would stay there.
  await page.goto(`${application.address}/#/competition/201/store`);
  await page.locator('.ItemStoreItem').first().click();
  await page.getByRole('dialog').waitFor();
  await goBack(0);
  await page.evaluate(() => history.back());
  await page.waitForURL('about:blank');
});

test('leaving a changed profile asks first, whichever link leads away', async () => {
  const page = await enter();
  const address = page.getByRole('textbox', { name: 'E-mail' });
  const question = page.getByRole('alertdialog', { name: /Sair sem salvar/ });
  await page.goto(new URL('#/home/profile', page.url()).href);
  await address.fill('ana.ribeiro@aurora.example');
  // Both ways run on the same page, so the second also depends on Cancelar having kept the form
  // and its text after the first.
  for (const leave of [() => page.getByText('Voltar').click(), () => page.evaluate(() => history.back())]) {
    await leave();
    await question.getByRole('button', { name: 'Cancelar' }).click();
    expect(await address.inputValue()).toBe('ana.ribeiro@aurora.example');
  }
  // People who leave while a form is being saved stay until the save has ended.
  const save = application.sandbox.faults.hold('PUT /api/*/users/one/*');
  await page.getByRole('button', { name: 'Salvar' }).click();
  await page.locator('.HeaderMenu__button[aria-haspopup]').click();
  await page.getByRole('menuitem', { name: 'Sair' }).click();
  // The save is still held back here, so signing out has to wait. Releasing it lets the sign-out
  // go on to the login form, and the world must then hold the new address.
  expect(await address.isVisible()).toBe(true);
  await save.release();
  await page.waitForURL(/loginform/);
  const [ana] = application.sandbox.world.instances[0]!.people;
  expect(ana!.email).toBe('ana.ribeiro@aurora.example');
});

test('pages that need the network wait for it, and show their contents once it is back', async () => {
  // Playwright's routes don't see requests that a service worker answers, so pictures could get
  // past the rule below if workers ran.
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=ana', {
    ...PHONE,
    serviceWorkers: 'block',
  });
  const isPicture = (route: Route) => route.request().resourceType() === 'image';
  await page.route('**/*', (route) => (isPicture(route) ? route.abort() : route.continue()));
  await go(page, '201/complementarymaterial');
  const material = page.getByRole('button', { name: 'Boas-vindas' });
  await material.waitFor();
  const logo = page.getByRole('img', { name: 'Do grão à xícara' });
  // A picture that failed to load is taken out of the page, and at the end it has to return
  // without a reload.
  await expect.poll(() => logo.count()).toBe(0);

  // Pictures are allowed again before the connection is cut, so from here on being offline is the
  // one thing that holds them back.
  await page.unroute('**/*');
  await page.context().setOffline(true);
  await material.click();
  const opened = page.getByRole('dialog');
  await opened.getByText(/^Sem conexão/).waitFor();
  await page.context().setOffline(false);
  // Nothing is clicked after reconnecting: the dialog that showed the message must load the
  // material by itself.
  await opened.locator('iframe').waitFor();
  await logo.waitFor();
});
