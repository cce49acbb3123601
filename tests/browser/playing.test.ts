/*
 * Plays modules from the first click to the result and checks that answers, attempts and time are
 * counted correctly when requests fail, tabs close or the clock runs out. One application serves
 * the file and is reset before each test. Tests act in the browser and compare it with the
 * sandbox's world, which they also change directly to set up limits, attempts or statements. Time
 * runs in two places, the page's clock and the sandbox's, and tests that end a module's time move
 * both. Modules with a time limit open with an introduction and have to be begun before their
 * questions can be answered.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { findRound } from '../../sandbox/world/rounds';
import { type Application, startApplication } from './application';

const ENVIRONMENT = 201;
const QUIZ = { id: 2010105, name: 'Cinco perguntas sobre a lavoura' };
/**
 * This module has a limit of five minutes and allows two attempts; the times and counts in the
 * tests below rest on that.
 */
const TIMED = 2010202;

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());
beforeEach(() => application.sandbox.reset());

const confirmButton = (page: Page) => page.getByTestId('Activity__Confirm');

/** Confirms an answer and returns the text of the feedback. */
async function confirm(page: Page): Promise<string> {
  await confirmButton(page).click();
  const word = page.getByRole('alertdialog');
  await word.waitFor();
  const text = await word.innerText();
  await word.getByRole('button').click();
  // Waits until the feedback has gone, so that the next call can't read the previous text.
  // Activities that give no feedback must use `confirmButton` alone, or the wait for the dialog
  // runs into its timeout.
  await word.waitFor({ state: 'detached' });
  return text;
}

const begin = (page: Page) => page.getByRole('button', { name: 'Iniciar módulo' }).click();

const signInAs = (login: string) => application.open(`/_sandbox/enter?customerId=aurora&login=${login}`);

test('a learner plays a module of five activities, with a wrong answer and a failed request, to its result', async () => {
  const page = await signInAs('ana');
  await page.getByText('Do grão à xícara').waitFor();
  await page.goto(`${application.address}/#/competition/${ENVIRONMENT}`);
  const card = page.getByRole('button', { name: QUIZ.name });
  await card.waitFor();
  // Read before the module is opened, since the test ends by checking that this text has changed.
  const pointsBefore = await page.locator('.UserRating').first().innerText();
  await card.click();

  await page.getByText('O fruto amadurece devagar').click();
  // Makes the next request for an answer fail. The choice must survive that, and the same button
  // sends it again, this time with success.
  application.sandbox.faults.add({ on: 'GET /ws/setAnswers.aspx', status: 500 });
  await confirmButton(page).click();
  await page.locator('.NotificationItem--error').waitFor();
  expect(await page.getByLabel('O fruto amadurece devagar').isChecked()).toBe(true);
  expect(await confirm(page)).toContain('Com noites frias');

  await page.getByText('Nasceu no Brasil').click();
  expect(await confirm(page)).toContain('veio da Etiópia');

  // `all()` returns what is there at the moment and doesn't wait, so the first statement has to be
  // visible before the loop.
  await page.locator('.TrueOrFalseAnswer').first().waitFor();
  for (const statement of await page.locator('.TrueOrFalseAnswer').all()) {
    await statement.getByRole('radio').first().check({ force: true });
  }
  await confirm(page);

  await page.locator('.QuizAnswer').first().click();
  await confirmButton(page).click();
  await page.getByRole('textbox').fill('Provar sem açúcar.');
  await confirmButton(page).click();

  await page.getByText('Módulo concluído!').waitFor();
  await page.getByTestId('ActivityResult__Continue').click();
  await page.getByRole('button', { name: new RegExp(`${QUIZ.name}.*Aprovado`) }).waitFor();
  // The points are polled because they may arrive after the card already shows the result.
  await expect.poll(() => page.locator('.UserRating').first().innerText()).not.toBe(pointsBefore);
});

// The cases differ in where the answer is when the tab closes: still on its way, or stored without
// the page knowing. The third adds 300 seconds as a limit, so that the module has to be begun in
// both tabs.
test.each([
  { answer: 'has not arrived', isStored: false },
  { answer: 'has arrived', isStored: true },
  { answer: 'has arrived in a module with a time limit', isStored: true, limit: 300 },
])(
  'an answer that $answer when its tab closes counts once, without a question',
  async ({ isStored, limit = 0 }) => {
    const [aurora] = application.sandbox.world.instances;
    // Changes the module in the world before the page loads it; 0 stands for no limit.
    findRound(aurora!, QUIZ.id).round.limit_time = limit;
    // Gives undefined while there is no attempt and 0 for an attempt without answers. Expecting 0
    // later therefore also checks that the module was started.
    const answers = () =>
      aurora!.attempts.findLast(({ round_id, user_id }) => round_id === QUIZ.id && user_id === 101)?.answers
        .length;
    const environment = `${application.address}/#/competition/${ENVIRONMENT}`;
    const page = await signInAs('ana');
    await page.getByText('Do grão à xícara').waitFor();
    await page.goto(`${environment}/round/${QUIZ.id}`);
    if (limit) await begin(page);
    await page.getByText('O fruto amadurece devagar').click();
    if (isStored) {
      // The service stores the answer, but its reply doesn't reach the page.
      await page.route('**/setAnswers.aspx*', async (route) => void (await route.fetch()));
    } else {
      // The request stays open for a minute without reaching the world, so the page shows
      // "Enviando" while the count is still 0.
      application.sandbox.faults.add({ on: 'GET /ws/setAnswers.aspx', delay: 60_000, drop: true });
    }
    await confirmButton(page).click();
    await page.getByRole('button', { name: 'Enviando' }).waitFor();
    await expect.poll(answers).toBe(isStored ? 1 : 0);

    // A page in the same context shares storage and locks with the first, like a second tab of the
    // same browser.
    const other = await page.context().newPage();
    const module = other.getByRole('button', { name: QUIZ.name });
    const question = other.getByRole('alertdialog', { name: /^Você possui respostas/ });
    await other.goto(environment);
    await module.waitFor();
    await other.waitForLoadState('networkidle');
    // While the first tab is still sending, the second must not offer to send the same answer. The
    // wait for a quiet network gives the question time to appear, if it were to.
    expect(await question.count()).toBe(0);

    await page.close();
    // Locks belong to the whole origin, so the second tab can see those of the first. Closing a
    // tab frees them with some delay, and reloading earlier could find the answer still claimed.
    await other.waitForFunction(async () => (await navigator.locks.query()).held?.length === 0);
    await other.reload();
    // An answer that hadn't arrived rises from 0 to 1 here, sent by the second tab. One that was
    // already stored must stay at 1 instead of being counted twice.
    await expect.poll(answers).toBe(1);
    await module.click();
    if (limit) await begin(other);
    await other.getByText('1 de 5 atividades').waitFor();
    expect([answers(), await question.count()]).toEqual([1, 0]);
  },
);

test('a module’s clock stops with its page, and the time on an activity is reported', async () => {
  const page = await signInAs('ana');
  await page.getByText('Do grão à xícara').waitFor();
  // Installed before the module is opened, so that its timers run on the clock that the test
  // controls.
  await page.clock.install();
  const reports: unknown[] = [];
  page.on('request', (request) => {
    if (request.url().endsWith('/activityAccess')) reports.push(request.postDataJSON().time_in_seconds);
  });

  await page.goto(`${application.address}/#/competition/${ENVIRONMENT}/round/${TIMED}`);
  await begin(page);
  const clock = page.locator('.ActivityHeader time');
  await clock.waitFor();
  await page.clock.runFor(25_000);
  // Five minutes less 25 seconds leave 4:35. The pattern also accepts 4:34, as a little real time
  // may pass in between.
  await expect.poll(() => clock.innerText()).toMatch(/04.*3[45]/);
  // After 25 seconds two reports of 10 seconds have been sent; the remaining 5 don't make a third.
  await expect.poll(() => reports).toEqual([10, 10]);

  // The service keeps its own time, so it has to move along with the page; otherwise the two would
  // disagree on whether the module is over.
  application.sandbox.clock.advance(5 * 60_000);
  await page.clock.runFor(5 * 60_000);
  await page.getByText('Tempo esgotado!').waitFor();
  await page.getByRole('alertdialog').getByRole('button').click();
  await page.waitForURL(/\/track\//);
});

test('the header of a module whose time is running asks before it leads away', async () => {
  const page = await signInAs('ana');
  await page.getByText('Do grão à xícara').waitFor();
  await page.goto(`${application.address}/#/competition/${ENVIRONMENT}/round/${TIMED}`);
  await begin(page);
  await page.locator('.ActivityHeader time').waitFor();
  // Kept for comparison: as long as the question is cancelled, none of the ways may change the
  // address.
  const { hash } = new URL(page.url());
  const question = page.getByRole('alertdialog', { name: /^Deseja sair do módulo/ });

  const bell = page.getByRole('button', { name: /^Notificações/ });
  const userMenu = page.getByRole('button', { name: 'Seu menu' });
  // The logo, an entry of the notifications and an entry of the user's menu. The last one is used
  // again below and must lead to the menu of environments, so its place in the list matters.
  const ways = [
    () => page.locator('header a img').click(),
    () =>
      bell.click().then(() =>
        page
          .getByRole('menuitem', { name: /^Módulo aberto/ })
          .first()
          .click(),
      ),
    () => userMenu.click().then(() => page.getByRole('menuitem', { name: 'Trocar de ambiente' }).click()),
  ];
  for (const lead of ways) {
    await lead();
    await question.getByRole('button', { name: 'Cancelar' }).click();
    // Without this wait, the next round could find the old question instead of its own.
    await question.waitFor({ state: 'detached' });
    expect(new URL(page.url()).hash).toBe(hash);
  }
  await ways.at(-1)!();
  await question.getByRole('button', { name: 'Confirmar' }).click();
  await page.waitForURL(/#\/menu$/);
});

test('with the browser’s text at 200 %, the questions still have most of the window', async () => {
  const page = await signInAs('ana');
  await page.setViewportSize({ width: 1280, height: 720 });
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Page.setFontSizes', { fontSizes: { standard: 32 } });
  await page.goto(`${application.address}/#/competition/${ENVIRONMENT}/round/${QUIZ.id}`);
  await page.getByText('O fruto amadurece devagar').waitFor();
  // The window is 720 pixels high, so more than 500 for the questions is over two thirds, though
  // header and buttons grow with the doubled text.
  const { height } = (await page.locator('.Activity__main__body').boundingBox())!;
  expect(height).toBeGreaterThan(500);
});

test('looking at a failed module uses no attempt', async () => {
  const page = await signInAs('ana');
  await page.getByText('Do grão à xícara').waitFor();
  const environment = `${application.address}/#/competition/${ENVIRONMENT}`;
  await page.goto(`${environment}/round/${TIMED}`);
  await begin(page);
  const clock = page.locator('.ActivityHeader time');
  await clock.waitFor();
  // A function, because the list changes: the second attempt appears while the test runs.
  const tries = () =>
    application.sandbox.world.instances
      .flatMap(({ attempts }) => attempts)
      .filter(({ round_id, user_id }) => round_id === TIMED && user_id === 101);
  const now = new Date().toISOString();
  // Turns the attempt that was just begun into a failed one in the world, which saves playing the
  // module to its end. `now` is kept to recognize this attempt later.
  Object.assign(tries()[0]!, { started_at: now, ended_at: now, status_id: 'reprovado' });

  const intro = page.getByRole('dialog', { name: 'Curvas de torra' });
  await page.goto(`${environment}/track/20102`);
  await page.getByRole('button', { name: /Curvas de torra.*Reprovado/ }).click();
  await intro.getByText('Tentativa 2 de 2').waitFor();
  await intro.getByRole('button', { name: 'Voltar' }).click();
  await intro.waitFor({ state: 'detached' });

  // Opens the address of the attempt that has ended. The page must offer a new start instead of
  // showing a running clock.
  await page.goto(`${environment}/round/${TIMED}/${tries()[0]!.attempt_id}`);
  await intro.getByText('05:00 minutos').waitFor();
  await intro.getByText('A tentativa anterior terminou.').waitFor();
  // The second attempt exists by now, but has no start. It gets one only through `begin`, which
  // the last check confirms.
  expect(tries().map(({ started_at }) => started_at)).toEqual([now, null]);
  await begin(page);
  await clock.waitFor();
  expect(tries()[1]!.started_at).not.toBeNull();
});

test('an answer that is confirmed three seconds before the end counts, and the module closes', async () => {
  const page = await signInAs('ana');
  await page.getByText('Do grão à xícara').waitFor();
  await page.clock.install();
  await page.goto(`${application.address}/#/competition/${ENVIRONMENT}/round/${TIMED}`);
  await begin(page);
  const clock = page.locator('.ActivityHeader time');
  const attempt = () =>
    application.sandbox.world.instances[0]!.attempts.findLast(
      ({ round_id, user_id }) => round_id === TIMED && user_id === 101,
    );
  // The service must have noted the start before its clock moves; otherwise the start would be
  // recorded late and the time left would be wrong.
  await expect.poll(() => attempt()?.started_at).toBeTruthy();
  application.sandbox.clock.advance(297_000);
  await page.clock.runFor(297_000);
  // Of 300 seconds 297 are gone, which leaves 3, or 2 if a real second has passed.
  await expect.poll(() => clock.innerText()).toMatch(/00.*00.*0[23]/);

  const changes: unknown[] = [];
  // Keeps just the name, such as "setAnswers" from `setAnswers.aspx`, and undefined for other
  // requests, which are filtered out later. Listening starts here, so requests from the beginning
  // of the module aren't included.
  page.on('request', (request) => changes.push(/set\w+(?=\.aspx)/.exec(request.url())?.[0]));
  await page.getByRole('radio').first().check({ force: true });
  // The reply takes as long as the time that is left, so the module's end falls into the sending
  // of the answer.
  application.sandbox.faults.add({ on: 'GET /ws/setAnswers.aspx', delay: 3000 });
  await confirmButton(page).click();
  await page.clock.runFor(5000);
  await page.getByText('Tempo esgotado!').waitFor();
  expect(attempt()?.answers).toHaveLength(1);
  // The order matters: the answer goes out before the module is closed, and each request is made
  // once.
  expect(changes.filter(Boolean)).toEqual(['setAnswers', 'setRoundClosed']);
});

test('a link in a statement opens beside the module, which keeps what was chosen', async () => {
  // Finds the quiz's first question by one of its alternatives and adds the link before the page
  // loads it. Its target `_top` would replace the module if the application left it as it is.
  const activities = application.sandbox.world.instances.flatMap((instance) => instance.activities);
  const asked = activities.find(({ alternatives }) =>
    alternatives.some(({ text }) => text.includes('O fruto amadurece devagar')),
  );
  asked!.statement += `<p><a href="${application.address}/help.html" target="_top">Saiba mais</a></p>`;

  const page = await signInAs('ana');
  await page.getByText('Do grão à xícara').waitFor();
  await page.goto(`${application.address}/#/competition/${ENVIRONMENT}/round/${QUIZ.id}`);
  await page.getByText('O fruto amadurece devagar').click();
  // The wait for the new page starts together with the click, so the page can't open unnoticed.
  const [beside] = await Promise.all([
    page.context().waitForEvent('page'),
    page.getByRole('link', { name: 'Saiba mais' }).click(),
  ]);
  // Without an opener, the page beside the module has no way to reach back into it.
  expect(await beside.evaluate(() => window.opener)).toBeNull();
  expect(await page.getByLabel('O fruto amadurece devagar').isChecked()).toBe(true);
});

test('a long activity that is done scrolls by keyboard', async () => {
  // A window this low makes the activity longer than its visible part; otherwise there would be
  // nothing to scroll.
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=ana', {
    viewport: { width: 360, height: 480 },
  });
  await page.getByText('Do grão à xícara').waitFor();
  await page.goto(`${application.address}/#/competition/${ENVIRONMENT}/round/2010101`);
  await page.getByText('De sete a nove meses').waitFor();
  const text = page.locator('.Activity__main__body');
  // Browsers give keyboard focus to an element with `tabindex` 0, and the End key then scrolls
  // that area. The attribute is polled because it may be set after the text has appeared.
  await expect.poll(() => text.getAttribute('tabindex')).toBe('0');
  await text.focus();
  await page.keyboard.press('End');
  await expect.poll(() => text.evaluate(({ scrollTop }) => scrollTop)).toBeGreaterThan(0);
});
