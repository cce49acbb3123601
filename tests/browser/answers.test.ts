/*
 * Checks that an answer reaches the service once, and from the person who gave it, although tabs
 * close, reload, fail to send or work side by side. The tests act in the browser but judge by the
 * sandbox's own records, which attemptsAt and answersAt read directly, so they poll while a
 * request may be under way. Faults, holds and routes have to be set before the action that sends
 * the request. Tabs of one browser context share its storage, where unsent answers are kept under
 * the key “answer”.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { findActivity } from '../../sandbox/world/activities';
import { findRound } from '../../sandbox/world/rounds';
import { PACKAGE_WINDOW } from '../../src/core/windows/packageWindow';
import { type Application, startApplication } from './application';

const ENVIRONMENT = 201;
const QUIZ = { id: 2010105, name: 'Cinco perguntas sobre a lavoura' };
/** A module of five activities with five minutes and two attempts. */
const TIMED = 2010202;
/** A module of five questions in any order. */
const FREE = 2010201;
/** A module with true-or-false statements, then an essay. */
const ESSAY = 2010207;
/** A module with only a questionnaire. */
const SURVEY = 2010306;
/**
 * Storing an answer is a GET request, so its data travel in the address. That is why the route
 * patterns below end in a wildcard.
 */
const TO_POST = 'GET /ws/setAnswers.aspx';

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());
beforeEach(async () => {
  // The pages close before the reset, because an open one could still send its answer into the
  // fresh sandbox.
  await application.closePages();
  application.sandbox.reset();
});

async function signIn(login = 'ana') {
  const page = await application.open(`/_sandbox/enter?customerId=aurora&login=${login}`);
  await page.getByText('Do grão à xícara').waitFor();
  return page;
}
const open = (page: Page, place: string) =>
  page.goto(`${application.address}/#/competition/${ENVIRONMENT}${place}`);
const confirm = (page: Page) => page.getByTestId('Activity__Confirm').click();
const sending = (page: Page) => page.getByRole('button', { name: 'Enviando' });

/** Pretends that a tab is in sight or behind another one. */
const setSeen = (page: Page, state: 'visible' | 'hidden') =>
  page.evaluate((visibilityState) => {
    // Hides the browser's own value behind a property of this document. It has to be configurable,
    // because a test sets it to hidden first and to visible later. The browser sends no event for
    // this, so the next line does.
    Object.defineProperty(document, 'visibilityState', { configurable: true, value: visibilityState });
    document.dispatchEvent(new Event('visibilitychange'));
  }, state);

const attemptsAt = (round: number, userId = 101) =>
  application.sandbox.world.instances[0]!.attempts.filter(
    ({ round_id, user_id }) => round_id === round && user_id === userId,
  );
/**
 * Without a user, undefined is passed on and attemptsAt falls back to its default, 101.
 */
const answersAt = (round: number, userId?: number) =>
  attemptsAt(round, userId)
    .flatMap(({ answers }) => answers)
    .map(({ text }) => text);

/** Lets the service store an answer, but keeps its reply from the page. */
const loseReply = (page: Page) =>
  page.route('**/setAnswers.aspx*', async (route) => void (await route.fetch()));

// The three cases stop the hand-in at different points. Without a fault name, the service stores
// the answer and only the reply is lost.
test.each([
  { moment: 'before the service has its answers', on: 'GET /ws/getRound.aspx' },
  { moment: 'before the service has it', on: TO_POST },
  { moment: 'before the reply comes', on: undefined },
])('a questionnaire whose tab closes $moment is handed in at the next visit', async ({ on }) => {
  const page = await signIn();
  await open(page, `/round/${SURVEY}`);
  await page.getByRole('textbox', { name: 'O que faltou?' }).fill('Mais tempo');
  await page.getByLabel('As leituras curtas').check({ force: true });
  const scale = page.locator('.FormQuestionBox', { hasText: 'recomendaria' });
  await scale.getByRole('radio', { name: '7' }).check({ force: true });
  // The delay of a minute far outlasts the test's next steps, so the tab closes while its request
  // is still waiting.
  if (on) application.sandbox.faults.add({ on, delay: 60_000, drop: true });
  else await loseReply(page);
  // Takes the part after “/ws/”, so “GET /ws/getRound.aspx” is found as “getRound.aspx”. Without a
  // fault, the request that stores answers is awaited. Listening starts before the click, so that
  // a fast request isn't missed.
  const request = page.waitForRequest((sent) => sent.url().includes(String(on ?? TO_POST).split('/ws/')[1]!));
  await confirm(page);
  await sending(page).waitFor();
  await request;
  // Confirms the case's starting point: nothing is stored if the request was stopped, but one
  // answer is if only its reply was lost.
  await expect.poll(() => answersAt(SURVEY)).toHaveLength(on ? 0 : 1);
  const next = await page.context().newPage();
  await page.close();
  await open(next, '');
  // One answer is expected in all three cases, so the next visit must not store a second one where
  // the service already had it. The typed text is in the attempt's form answers, which the next
  // line checks.
  await expect.poll(() => answersAt(SURVEY)).toEqual(['']);
  expect(JSON.stringify(attemptsAt(SURVEY)[0]!.form_answers)).toContain('Mais tempo');
});

test('an answer that could not be sent counts as given after a reload, and is sent without a question', async () => {
  const page = await signIn();
  await open(page, `/round/${QUIZ.id}`);
  await page.getByText('O fruto amadurece devagar').click();
  // Two requests fail: the one after this confirmation and the next one. The page can therefore
  // count the answer as given while the service still has none.
  application.sandbox.faults.add({ on: TO_POST, status: 500, times: 2 });
  await confirm(page);
  await page.getByText(/Ela continua aqui/).waitFor();
  await page.reload();
  await page.getByText('1 de 5 atividades').waitFor();
  await page.getByText('Nasceu no Brasil').click();
  expect(answersAt(QUIZ.id)).toEqual([]);
  await confirm(page);
  await expect.poll(() => answersAt(QUIZ.id)).toHaveLength(2);
  await page.getByText('Respostas enviadas com sucesso').waitFor();
});

test('“Confirmar” after a reload waits for the answer that is already being sent', async () => {
  const page = await signIn();
  await open(page, `/round/${FREE}`);
  await page.getByLabel('Ele perde água').check({ force: true });
  // Only the first request is aborted, inside the browser, so it never reaches the sandbox. The
  // one after the reload gets through.
  await page.route('**/setAnswers.aspx*', (route) => route.abort(), { times: 1 });
  await confirm(page);
  await page.getByText(/Ela continua aqui/).waitFor();
  const requests: string[] = [];
  // Listens only after the failed request, so the single one expected at the end is the one sent
  // after the reload.
  page.on('request', (request) => request.url().includes('setAnswers') && requests.push(request.url()));
  const reply = application.sandbox.faults.hold(TO_POST);
  await page.reload();
  // Confirms while the request from the reload is held. The page must wait for that one instead of
  // sending its own.
  await confirm(page);
  await sending(page).waitFor();
  await reply.release();
  await page.getByRole('alertdialog').getByRole('button').click();
  await page.getByRole('group', { name: 'Atividade 2 de 5' }).waitFor();
  expect(requests).toHaveLength(1);
});

test('a confirmed answer outlasts a reload while it is being sent, although the learner has chosen another one since', async () => {
  const page = await signIn();
  await open(page, `/round/${FREE}`);
  await page.getByLabel('Ele perde água').check({ force: true });
  application.sandbox.faults.add({ on: TO_POST, delay: 60_000, drop: true });
  const request = page.waitForRequest('**/setAnswers.aspx*');
  await confirm(page);
  // The reload has to interrupt a request that is already under way, so the test waits until it
  // has started.
  await request;
  await page.getByLabel('Ele estala').check({ force: true });
  await page.reload();
  await expect.poll(() => answersAt(FREE)).toHaveLength(1);
});

test('only the person who gave an answer sends it', async () => {
  const page = await signIn();
  await open(page, `/round/${QUIZ.id}`);
  await page.getByText('O fruto amadurece devagar').click();
  application.sandbox.faults.add({ on: TO_POST, status: 500 });
  await confirm(page);
  await page.getByText(/Ela continua aqui/).waitFor();
  const requests: string[] = [];
  page.on('request', (request) => request.url().includes('setAnswers') && requests.push(request.url()));
  // Bruno comes first, while Ana's answer is still unsent. The list of requests grows over both
  // rounds: it has to be empty after his visit and hold one request after hers.
  for (const login of ['bruno', 'ana']) {
    // Ends the session, but keeps the answer.
    await page.evaluate(() => {
      const kept = localStorage.getItem('answer')!;
      localStorage.clear();
      localStorage.setItem('answer', kept);
    });
    await page.goto(`${application.address}/_sandbox/enter?customerId=aurora&login=${login}`);
    await page.getByRole('banner').waitFor();
    // Gives the page time to send something. Otherwise the check for no requests could pass too
    // early.
    await page.waitForLoadState('networkidle');
    expect(requests).toHaveLength(login === 'ana' ? 1 : 0);
  }
  expect(answersAt(QUIZ.id)).toHaveLength(1);
});

test('a text that is typed in one tab appears in the other, which shows the module as it is once that has sent it', async () => {
  const here = await signIn();
  await open(here, `/round/${ESSAY}`);
  await here.locator('.TrueOrFalseAnswer').first().waitFor();
  for (const statement of await here.locator('.TrueOrFalseAnswer').all())
    await statement.getByRole('radio').first().check({ force: true });
  await confirm(here);
  await here.getByRole('alertdialog').getByRole('button').click();
  await here.getByRole('textbox').fill('Torrei');
  const there = await here.context().newPage();
  await there.goto(here.url());
  const text = there.getByRole('textbox');
  await expect.poll(() => text.inputValue()).toBe('Torrei');
  await text.fill('Torrei demais');
  await expect.poll(() => here.getByRole('textbox').inputValue()).toBe('Torrei demais');

  // The first tab counts as hidden while the other one sends the text. Becoming visible again is
  // its cue to show the module's new state.
  await setSeen(here, 'hidden');
  await confirm(there);
  await there.getByText('Módulo concluído!').waitFor();
  await setSeen(here, 'visible');
  await here.getByText('Módulo concluído!').waitFor();
  // The true-or-false statements make one answer and the text the other. A copy sent by the first
  // tab would make three.
  expect(answersAt(ESSAY)).toHaveLength(2);
});

test('another tab sends the answer that a forgotten one still shows', async () => {
  const forgotten = await signIn();
  await open(forgotten, `/round/${QUIZ.id}`);
  await forgotten.getByText('O fruto amadurece devagar').click();
  application.sandbox.faults.add({ on: TO_POST, status: 500 });
  await confirm(forgotten);
  await forgotten.getByText(/Ela continua aqui/).waitFor();

  const other = await forgotten.context().newPage();
  await open(other, '');
  await other.getByRole('button', { name: QUIZ.name }).waitFor();
  await other.waitForLoadState('networkidle');
  // The answer stays unsent as long as the tab that shows it is in sight. Once that tab is hidden,
  // a reload of the other one has to send it.
  expect(answersAt(QUIZ.id)).toEqual([]);
  await setSeen(forgotten, 'hidden');
  await other.reload();
  await expect.poll(() => answersAt(QUIZ.id)).toHaveLength(1);
});

test('a module waits for all its answers, which complete the attempt that has ended meanwhile', async () => {
  const page = await signIn();
  await open(page, `/round/${TIMED}`);
  await page.getByRole('button', { name: 'Iniciar módulo' }).click();
  await expect.poll(() => attemptsAt(TIMED)[0]?.started_at).toBeTruthy();

  const [company] = application.sandbox.world.instances;
  const [attempt] = attemptsAt(TIMED);
  const { round } = findRound(company!, TIMED);
  const ids = { customerId: 'aurora', userId: 101, competitionId: ENVIRONMENT, roundId: TIMED };
  // Builds the answers as the page would have kept them, with the right solution for each
  // activity. A record's key joins attempt and activity, so attempt 5 and activity 9 give “5_9”.
  // The solution lists each alternative's id with its is_correct value, each pair closed by a
  // semicolon.
  const records = round.activities.map(({ activity_id: activityId }) => {
    const { alternatives } = findActivity(company!, activityId);
    const right = alternatives.map(({ alternative_id: id, is_correct }) => `${id}=${is_correct};`).join('');
    const time = {
      offline: true,
      answeredAt: Date.now(),
      isServiceTime: true,
      isTimed: true,
      isInTime: true,
    };
    const answer = { ...ids, ...time, attemptId: attempt!.attempt_id, activityId, xmlData: right, time: 60 };
    return [`${attempt!.attempt_id}_${activityId}`, answer];
  });
  await page.evaluate(
    (kept) => localStorage.setItem('answer', kept),
    JSON.stringify(Object.fromEntries(records)),
  );
  // Six minutes exceed the module's five, so the attempt has ended when the answers arrive. They
  // are marked as given in time and must still count.
  application.sandbox.clock.advance(6 * 60_000);
  // Slows down each of the answers, so that a result shown before the last one is stored would not
  // be approved.
  application.sandbox.faults.add({ on: TO_POST, delay: 1500, times: records.length });
  await page.reload();
  await page.getByText('Módulo concluído!').waitFor();
  // The list must match in length too, so a second attempt would fail the test.
  expect(attemptsAt(TIMED)).toMatchObject([{ is_approved: true }]);
});

test('where the device keeps nothing, closing the window asks before an answer is lost', async () => {
  const page = await application.open('/_sandbox');
  // A window's name outlasts the change of page below, so the application finds it when it starts.
  // It has to be set before the sign-in.
  await page.evaluate((name) => {
    window.name = name;
  }, PACKAGE_WINDOW);
  await page.goto(`${application.address}/_sandbox/enter?customerId=aurora&login=ana`);
  await page.getByText('Do grão à xícara').waitFor();
  await open(page, `/round/${QUIZ.id}`);
  const questions: string[] = [];
  page.on('dialog', (dialog) => {
    questions.push(dialog.type());
    // Dismissing the question keeps the page open, so the test can go on after each attempt to
    // close it.
    dialog.dismiss();
  });
  // Playwright skips the page's question unless this option is set. With it, the call doesn't wait
  // for the page to close, hence the polling below.
  const close = () => page.close({ runBeforeUnload: true });

  await page.getByText('O fruto amadurece devagar').click();
  await close();
  await expect.poll(() => questions).toEqual(['beforeunload']);
  application.sandbox.faults.add({ on: TO_POST, status: 500 });
  await confirm(page);
  await page.getByText(/Ela continua aqui/).waitFor();
  await close();
  await expect.poll(() => questions).toHaveLength(2);
  await confirm(page);
  await page.getByRole('alertdialog').waitFor();
  // Nothing is left to lose once the answer is stored. If a question came up now, it would be
  // dismissed and the page would never close.
  await close();
  await expect.poll(() => page.isClosed()).toBe(true);
});

test('a module whose order is free stays at its activity while another tab answers', async () => {
  const here = await signIn();
  await open(here, `/round/${FREE}`);
  const choice = here.getByLabel('Ele perde água');
  await choice.check({ force: true });
  const there = await here.context().newPage();
  await there.goto(here.url());
  await there.getByRole('button', { name: 'Próximo' }).click();
  await there.locator('.QuizAnswer').first().click();
  // The request is held until the end of the test, so the first tab has to count the other tab's
  // answer before the sending is finished.
  const answer = application.sandbox.faults.hold(TO_POST);
  await confirm(there);
  await here.getByText('1 de 5 atividades').waitFor();
  // The count has changed, but the tab must keep its own activity and the choice that isn't
  // confirmed yet.
  expect(await choice.isChecked()).toBe(true);
  await answer.release();
});
