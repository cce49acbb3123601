// @vitest-environment node
import { addDays } from 'date-fns';
import { beforeEach, expect, test } from 'vitest';
import type { RoundActivity } from '../src/core/round/payload';
import type { SearchItem } from '../src/core/user/search';
import { createSandbox, type Sandbox } from './createSandbox';
import { dateText } from './kit/serviceDates';
import { createClient } from './testClient';
import { answerTo, createLearner, listOf } from './testLearner';
import { findActivity } from './world/activities';
import { findRound } from './world/rounds';
import { changeSetting } from './world/settings';
import { profilesIn } from './world/trackProfiles';

/**
 * Round ids of modules in the demo data. The tests rely on the state that each module has at the
 * start time set below, so a change to its dates, activities or time limit in the demo data can
 * break them.
 */
const QUIZ = 2010105;
const TIMED = 2010202;
const ESSAY = 2010207;
const NEEDS_TIMED = 2010208;
const NOT_OPEN_YET = 2010212;
const MISSED = 2010210;
const EXEMPTED = 2010211;

const DAY = 24 * 60 * 60 * 1000;

let sandbox: Sandbox;
let client: ReturnType<typeof createClient>;

// Tests edit the world directly and move the clock forward, so each one starts with a new sandbox
// at the same fixed moment. Noon in UTC is 09:00 in the service's time zone, which matters where a
// test writes dates as text.
beforeEach(() => {
  sandbox = createSandbox({ now: new Date('2026-03-02T12:00:00Z') });
  client = createClient(sandbox);
});

/**
 * Without arguments this is Ana, user 101, the learner in most of the tests. Her id must fit the
 * login, because playing as another person is refused.
 */
const enter = (login = 'ana', userId = 101, customerId = 'aurora') =>
  createLearner(sandbox, login, userId, customerId);

test('a completed module gives points, coins, stars and an achievement, once each', async () => {
  const ana = enter();
  // Half of the points are paid as coins, so the 100 points of this module bring 50 coins. The sum
  // near the end of the test depends on this number.
  sandbox.world.instances[0]!.environments[0]!.record.percentage_coins = 50;
  const before = { ...(await ana.api('/users/101/competitions/201')).results[0] };
  expect(await ana.seeTrack(QUIZ)).toMatchObject({ status: 'not_started', attemptId: '0' });

  const { ROOT } = await ana.open(QUIZ);
  const round = ROOT!.ROUND!;
  const [first, ...rest] = listOf(round.ACTIVITY) as [RoundActivity, ...RoundActivity[]];
  expect([first, ...rest].map(({ type }) => type)).toEqual([
    'multipla_escolha',
    'multiplas_respostas',
    'verdadeiro_falso',
    'pesquisaMultiplaEscolha',
    'dissertativaPontuacao',
  ]);

  await ana.answer(round, first, answerTo(first));
  // The second answer is wrong on purpose. It must change nothing: one activity stays done, its
  // answer stays correct, and the points stay at 20, a fifth of the 100 that the five activities
  // give together.
  const again = await ana.answer(round, first, answerTo(first, false));
  expect(again.ROOT?.ROUND).toMatchObject({
    numDoneActivities: '1',
    totalScoreBonus: '20',
    status: 'current',
  });
  expect(listOf(again.ROOT?.ROUND?.ACTIVITY)[0]).toMatchObject({ isDone: 'true', isCorrect: 'correct' });

  // Each answer returns the whole module, and only the response to the final one carries the
  // result and the achievement. The loop therefore keeps the last response.
  let last = again;
  for (const activity of rest) last = await ana.answer(round, activity, answerTo(activity));
  expect(last.ROOT?.ROUND).toMatchObject({ status: 'done', approved: 'true', stars: '3', percentage: '100' });
  expect(last.ROOT?.ACHIEVEMENTS?.ACHIEVEMENT).toMatchObject({ name: 'Mão na terra', notify: 'true' });

  // Answering again after the end must not hand out the achievement a second time. The differences
  // checked below also show that it adds neither points nor an attempt.
  const repeated = await ana.answer(round, first, answerTo(first));
  expect(repeated.ROOT?.ACHIEVEMENTS).toEqual({});
  expect(await ana.seeTrack(QUIZ)).toMatchObject({
    status: 'done',
    lastAttemptStatus: 'aprovado',
    score: '100',
  });
  const after = (await ana.api('/users/101/competitions/201')).results[0];
  // Compares with the values from before the module, because the demo data already gives Ana
  // points and attempts of her own.
  expect(after.score - before.score).toBe(100);
  expect(after.total_attempts_performed - before.total_attempts_performed).toBe(1);
  // The 20 coins are the module's bonus for passing.
  expect((await ana.api('/users/101/related')).result.coins).toBe(340 + 50 + 20);
  expect((await ana.api('/certificates/user/101?skip=0&take=99999')).results).toContainEqual(
    expect.objectContaining({ source_id: 'RD', round_id: QUIZ, status_id: 1 }),
  );
});

test('a module that is completed again after its attempt was deleted pays only further coins', async () => {
  const instance = sandbox.world.instances[0]!;
  instance.environments[0]!.record.percentage_coins = 50;
  const ana = enter();
  const coins = async () => (await ana.api('/users/101/related')).result.coins;
  const before = await coins();
  // The failed attempt already pays some coins, which the check of `first` below confirms. Without
  // them, the test couldn't tell a payment of the difference from a full second payment.
  const failed = await ana.play(QUIZ, false);
  const first = await coins();
  const { access_token: marina } = sandbox.signIn('aurora', 'marina');
  const path = `/api/aurora/attempts?roundId=${QUIZ}`;
  await client.send('DELETE', path, [Number(failed.ROUND?.attemptID)], marina);
  expect(await ana.seeTrack(QUIZ)).toMatchObject({ status: 'not_started' });

  await ana.play(QUIZ);
  expect(first).toBeGreaterThan(before);
  // The total equals that of a single passed attempt: 50 coins for 100 points at 50 percent, and
  // 20 for passing. Coins from the failed attempt count toward these 70 instead of being added to
  // them.
  expect(await coins()).toBe(before + 50 + 20);
  // This time the attempts are deleted through the address for whole modules. The full 70 coins
  // have been paid by now, so passing once more adds nothing.
  await client.send('DELETE', `/api/aurora/rounds/attempts?roundIds=${QUIZ}`, undefined, marina);
  await ana.play(QUIZ);
  expect(await coins()).toBe(before + 50 + 20);
});

test('a time limit starts when the learner starts the module, and answers after it don’t count', async () => {
  const ana = enter();
  // Opening a module without an attempt id only shows it. An attempt id is handed out, but the
  // time limit doesn't run yet.
  const looked = (await ana.open(TIMED)).ROOT!.ROUND!;
  // Ten minutes are twice the limit of 300 seconds. If looking at the module had started the time,
  // the attempt would be over now.
  sandbox.clock.advance(10 * 60 * 1000);
  expect(await ana.seeTrack(TIMED)).toMatchObject({ status: 'not_started' });

  // Opening with the attempt id is what starts the attempt. It keeps the id from the first look
  // and has the full 300 seconds left.
  const round = (await ana.open(TIMED, looked.attemptID)).ROOT!.ROUND!;
  expect(round).toMatchObject({ attemptID: looked.attemptID, limitTime: '300', timeLeft: '300' });
  const [first, second] = listOf(round.ACTIVITY) as [RoundActivity, RoundActivity];
  sandbox.clock.advance(100_000);
  const running = await ana.answer(round, first, answerTo(first));
  // The precision of -1 accepts a difference of less than 5 seconds from 200, so the test doesn't
  // depend on an exact remaining time.
  expect(Number(running.ROOT!.ROUND!.timeLeft)).toBeCloseTo(200, -1);

  // Together with the 100 seconds before, 310 have passed, which is more than the 300 allowed. The
  // second answer ends the attempt without being counted, so one activity is done and the score
  // stays at 20.
  sandbox.clock.advance(210_000);
  const late = await ana.answer(round, second, answerTo(second));
  expect(late.ROOT?.ROUND).toMatchObject({ status: 'done', approved: 'false', numDoneActivities: '1' });
  expect(await ana.seeTrack(TIMED)).toMatchObject({ lastAttemptStatus: 'reprovado', score: '20' });

  // A second attempt at this module earns 80 percent of the points.
  const { ROUND } = await ana.play(TIMED);
  expect(Number(ROUND?.attemptID)).toBeGreaterThan(Number(round.attemptID));
  expect(ROUND).toMatchObject({ totalScoreBonus: '80', attemptNumber: '2', approved: 'true' });
  // Opening without an id after the end returns the latest attempt and doesn't create a third one.
  expect((await ana.open(TIMED)).ROOT?.ROUND?.attemptID).toBe(ROUND?.attemptID);
});

// Both waits stop one second before the deadline: 299 of the 300 seconds of the limit, or 119 of
// the 120 seconds until the module ends at 12:02. The player's request to close must be accepted
// even though it comes slightly early.
test.each([
  ['its own time is up', false, 299_000],
  ['its module ends first', true, 119_000],
])('the player can end an attempt only when %s', async (_, endsWithRound, milliseconds) => {
  const { round } = findRound(sandbox.world.instances[0]!, TIMED);
  // With this flag the end of the module also limits the attempt. In the second case the module
  // ends after two minutes, well before the limit of five minutes would.
  round.equalize_mission_time_with_round_end_date = endsWithRound;
  if (endsWithRound) round.end_date = dateText(new Date('2026-03-02T12:02:00Z'));
  const ana = enter();
  const { attemptID: attemptId } = (await ana.open(TIMED)).ROOT!.ROUND!;
  // The second call, with the attempt id, starts the time. The first one only obtained the id.
  await ana.open(TIMED, attemptId);
  const close = () =>
    ana.request('setRoundClosed', { roundId: TIMED, attemptId, timeLeft: 0, timeOut: true });
  // The request claims that no time is left, but the attempt stays open. The same request succeeds
  // after the clock has moved, so the sandbox's clock decides and not the values that the player
  // sends.
  await close();
  expect(await ana.seeTrack(TIMED)).toMatchObject({ status: 'current' });
  sandbox.clock.advance(milliseconds);
  await close();
  expect(await ana.seeTrack(TIMED)).toMatchObject({ status: 'done' });
});

test('an open answer waits for its correction, and so do the congratulations', async () => {
  const ana = enter();
  // Mails about a completed module have a subject that ends in this word. Looking at the end of
  // the subject leaves other mails out.
  const isCongratulated = () => sandbox.world.mails.some(({ subject }) => subject.endsWith('concluído'));
  const { ROUND } = await ana.play(ESSAY);
  expect(ROUND).toMatchObject({ status: 'done', waiting: 'true', approved: 'false', stars: '0' });
  const essay = listOf(ROUND?.ACTIVITY).find(({ type }) => type === 'dissertativa')!;
  // The ampersand and the percent sign must come back just as they were typed, without escapes.
  expect(essay).toMatchObject({ answer: 'Torrei & provei: 12% mais claro.', isCorrect: 'waiting' });
  expect(await ana.seeTrack(ESSAY)).toMatchObject({
    waiting: 'true',
    lastAttemptStatus: 'aguardando_correcao',
  });

  expect(isCongratulated()).toBe(false);
  const { access_token: corrector } = sandbox.signIn('aurora', 'marina');
  const list = `/api/aurora/answers/score?roundId=${ESSAY}&activityId=${essay.activityId}`;
  const rows = (await client.get(list, corrector)).body.results;
  // Other learners may have answers in the list, too, so the row is picked by Ana's user id.
  const row = rows.find(({ user_id }: { user_id: number }) => user_id === 101);
  expect(row).toMatchObject({ answer_status: 'aguardando correção', score: null });
  const verdict = {
    userId: row.user_id,
    activityId: row.activity_id,
    score: 80,
    feedback: 'Boa leitura da curva.',
  };
  await client.send('PUT', '/api/aurora/answers', verdict, corrector);
  // No mail was there before the correction, and the request that stores the verdict has sent it
  // by the time it returns.
  expect(isCongratulated()).toBe(true);

  // The 80 points for the essay are enough to pass but aren't the full score. The module therefore
  // ends at 90 with two stars instead of three, and the answer counts as partially correct.
  expect(await ana.seeTrack(ESSAY)).toMatchObject({ lastAttemptStatus: 'aprovado', score: '90', stars: '2' });
  const reviewed = listOf((await ana.open(ESSAY)).ROOT?.ROUND?.ACTIVITY);
  expect(reviewed[1]).toMatchObject({ isCorrect: 'partially_correct', feedback: 'Boa leitura da curva.' });
});

test('a module opens by its dates, exemptions and the modules that it waits for', async () => {
  const ana = enter();
  // A closed module can still be opened as a page, but then the response has no attempt id. The id
  // is thus the sign that the learner may really play.
  const isHandedOut = async (roundId: number) => Boolean((await ana.open(roundId)).ROOT?.ROUND?.attemptID);

  expect(await ana.seeTrack(NOT_OPEN_YET)).toMatchObject({ status: 'waiting', allowClick: 'false' });
  expect(await isHandedOut(NOT_OPEN_YET)).toBe(false);
  sandbox.clock.advance(6 * DAY);
  expect(await ana.seeTrack(NOT_OPEN_YET)).toMatchObject({ status: 'not_started', allowClick: 'true' });
  expect(await isHandedOut(NOT_OPEN_YET)).toBe(true);

  expect(await ana.seeTrack(EXEMPTED)).toMatchObject({
    status: 'done',
    approved: 'true',
    idRoundExemption: '1',
  });
  // An exemption counts as approval without an attempt, so there is nothing to play.
  expect(await isHandedOut(EXEMPTED)).toBe(false);

  // The response names the module that is missing, so that the player can show what to complete
  // first.
  const blocked = (await ana.open(NEEDS_TIMED)).ROOT?.ROUND;
  expect(blocked).toMatchObject({ PREREQUISITE: { name: 'Curvas de torra', isDone: 'false' } });
  expect(blocked).not.toHaveProperty('attemptID');
  // A failed attempt is enough here. The waiting module asks for the other one to be done, not for
  // it to be passed.
  await ana.play(TIMED, false);
  expect(await isHandedOut(NEEDS_TIMED)).toBe(true);

  // Now 66 days have passed since the start and the module has ended. A module that was open but
  // never played is reported as `not_done`, unlike one that hasn't opened yet.
  sandbox.clock.advance(60 * DAY);
  expect(await enter().seeTrack(NOT_OPEN_YET)).toMatchObject({ status: 'not_done' });
});

test('a person’s own period for a module replaces the module’s period', async () => {
  const ana = enter();
  const open = async () => (await ana.seeTrack(QUIZ))?.status;
  // Replaces the whole list, so that no other exemption of the demo data has an influence on the
  // result.
  const period = (start_date: string, end_date: string) => {
    sandbox.world.instances[0]!.exemptions = [
      { round_exemption_id: 9, round_id: QUIZ, user_id: 101, start_date, end_date },
    ];
  };
  expect(await open()).toBe('not_started');
  // This attempt is handed out before the exemption exists. It is kept so that the test can send
  // an answer to it later.
  const { ROUND } = (await ana.open(QUIZ)).ROOT!;
  // The period runs from day 1 to day 3, counted from now. The clock then moves in steps of two
  // days: day 0 is before it, day 2 is inside, and day 4 is after it.
  period(dateText(addDays(sandbox.clock.now(), 1)), dateText(addDays(sandbox.clock.now(), 3)));
  expect(await open()).toBe('waiting');
  // Learners can't continue an attempt outside the exemption's dates, even if they began it before they got
  // the exemption.
  expect((await ana.open(QUIZ)).ROOT?.ROUND?.attemptID).toBeUndefined();
  const [first] = listOf(ROUND?.ACTIVITY);
  // The answer to the earlier attempt gets a normal response, but the activity stays undone
  // because the person's own period hasn't begun.
  const { ROOT } = await ana.answer(ROUND!, first!, answerTo(first!, true));
  expect(listOf(ROOT?.ROUND?.ACTIVITY)[0]).toMatchObject({ isDone: 'false' });
  sandbox.clock.advance(2 * DAY);
  expect(await open()).toBe('not_started');
  sandbox.clock.advance(2 * DAY);
  // After the period the status is the text `null`, not a missing value, since this response
  // writes its values as texts.
  expect(await open()).toBe('null');
  expect((await ana.open(QUIZ)).ROOT?.ROUND?.attemptID).toBeUndefined();
});

test('an exempted learner keeps their results and can open the next module', async () => {
  const ana = enter();
  // The exemption gets the id of its module as its own id. That is why `idRoundExemption` is
  // compared with the id of the module below.
  const spare = (round_id: number) =>
    sandbox.world.instances[0]!.exemptions.push({
      ...{ round_exemption_id: round_id, round_id, user_id: 101, start_date: '', end_date: '' },
    });
  await ana.play(QUIZ);
  spare(QUIZ);
  expect(await ana.seeTrack(QUIZ)).toMatchObject({ status: 'done', idRoundExemption: String(QUIZ) });

  // The module waits for TIMED, which Ana hasn't played. Exempting her from TIMED must open it
  // just as completing TIMED would.
  expect((await ana.open(NEEDS_TIMED)).ROOT?.ROUND).not.toHaveProperty('attemptID');
  spare(TIMED);
  expect((await ana.open(NEEDS_TIMED)).ROOT?.ROUND).toHaveProperty('attemptID');
});

test('people get one e-mail about each certificate, and one more when they earn it again', async () => {
  const aurora = sandbox.world.instances[0]!;
  const { round } = findRound(aurora, QUIZ);
  round.enable_round_certificate = true;
  const ana = enter();
  await ana.play(QUIZ);
  await ana.play(TIMED);
  // Passing the same module again, with another module in between, must not send a second mail
  // about the same certificate.
  await ana.play(QUIZ);
  const told = () => sandbox.world.mails.filter(({ subject }) => subject.includes('certificado'));
  expect(told()).toMatchObject([{ to: 'ana@aurora.example' }]);
  const [opened_at, due_at] = [0, 30].map((days) => addDays(sandbox.clock.now(), days).toISOString());
  // A renewal belongs to a person and a track, so it takes the track of this module. While it is
  // open, from now until 30 days later, passing again earns a new certificate.
  const renewal = { renewal_id: 9, track_id: round.track_id, user_id: 101 };
  aurora.renewals.push({ ...renewal, opened_at: opened_at!, due_at: due_at! });
  await ana.play(QUIZ);
  // The earlier mail is still in the list, so two in total means exactly one new mail.
  expect(told()).toHaveLength(2);
});

test('learners are told of a completed module, and of a reopened one if they can still take it', async () => {
  const ana = enter();
  // Mails about certificates are left out, because they follow rules of their own and would
  // disturb the exact lists below.
  const subjects = () =>
    sandbox.world.mails.map(({ subject }) => subject).filter((subject) => !subject.includes('certificado'));
  // A failed attempt sends no mail, so the list must still be empty before the next module is
  // passed.
  await ana.play(QUIZ, false);
  expect(subjects()).toEqual([]);
  await ana.play(TIMED);
  expect(subjects()).toEqual(['Curvas de torra concluído']);

  const { round } = findRound(sandbox.world.instances[0]!, TIMED);
  const [first, second] = round.activities.map(({ activity_id }) => activity_id);
  // Asks for one activity of the module to be answered again, and tells whether Ana got a mail
  // about it.
  const askAgain = async (id = first) => {
    // Mails from earlier steps are removed first, so that the result speaks only of this request.
    // Later checks of `subjects` rely on this, too.
    sandbox.world.mails = [];
    const path = `/api/aurora/attempts/reprocessAttemptsByActivity/${id}`;
    await client.send('POST', path, {}, sandbox.signIn('aurora', 'marina').access_token);
    return sandbox.world.mails.some(({ to }) => to === 'ana@aurora.example');
  };
  expect(await askAgain()).toBe(true);
  expect(subjects()).toContain('Curvas de torra foi reaberto');
  // The time limit begins anew when the learner opens the attempt again, not when an old answer arrives.
  await askAgain(second);
  // Opened without an attempt id, so this is only a look and the time limit doesn't begin.
  const reopened = (await ana.open(TIMED)).ROOT!.ROUND!;
  const late = listOf(reopened.ACTIVITY)[1]!;
  await ana.answer(reopened, late, answerTo(late));
  // A day is far more than the limit of 300 seconds. If the answer just sent had started the time,
  // the attempt would be over and the full 300 seconds couldn't be left.
  sandbox.clock.advance(DAY);
  const { attemptId } = await ana.seeTrack(TIMED);
  expect((await ana.open(TIMED, attemptId)).ROOT?.ROUND).toMatchObject({
    status: 'current',
    timeLeft: '300',
  });
  // The reopened attempt is continued under its old id. Passing it again sends no second
  // congratulation, which the next line checks against the list emptied by `askAgain`.
  expect((await ana.play(TIMED)).ROUND).toMatchObject({ attemptID: attemptId, approved: 'true' });
  expect(subjects()).not.toContain('Curvas de torra concluído');
  // The clock stands at early March, so the module now starts in the future. Ana couldn't take it,
  // and therefore isn't told that it was reopened.
  round.start_date = '01/04/2026 12:00';
  expect(await askAgain()).toBe(false);
});

test('a new module is announced when it gets its first activity', async () => {
  const { access_token } = sandbox.signIn('aurora', 'marina');
  const { round } = findRound(sandbox.world.instances[0]!, QUIZ);
  const add = (path: string, body: object) =>
    client.send('POST', `/api/aurora/rounds/notRecurrents${path}`, body, access_token);
  // The module is created without activities. There is nothing to play yet, so it must not be
  // announced.
  const { round_id } = (await add('', { track_id: round.track_id, name: 'Colheita de inverno' })).body;
  const isAnnounced = async () => {
    const { ROOT } = await enter().request('getUserNotifications', { pageSize: 99 });
    const events = listOf<{ message: string }>(ROOT.NOTIFICATIONS.NOTIFICATION.EVENTS.EVENT);
    return events.some(({ message }) => message.startsWith('Colheita de inverno'));
  };
  expect(await isAnnounced()).toBe(false);
  // An announcement is gone after 20 days, as the end of the test shows. One dated by the module's
  // creation would already have disappeared here, so its age must count from the first activity.
  sandbox.clock.advance(20 * DAY);
  await add(`/${round_id}/activities`, { activity_id: round.activities[0]!.activity_id });
  expect(await isAnnounced()).toBe(true);
  sandbox.clock.advance(20 * DAY);
  expect(await isAnnounced()).toBe(false);
});

test('a module completed after its end is late, and gives points only if the company allows it', async () => {
  const { ROUND } = await enter().play(MISSED);
  // The attempt is approved although the module is over, but it brings no points and its answer is
  // marked as late.
  expect(ROUND).toMatchObject({ approved: 'true', totalScoreBonus: '0' });
  expect(listOf(ROUND?.ACTIVITY)[0]).toMatchObject({ answeredLate: 'true', score: '0' });
  expect(await enter().seeTrack(MISSED)).toMatchObject({ lastAttemptStatus: 'realizado_fora_prazo' });

  // Changing this setting affects the answers that follow. Emily plays now because Ana has already
  // completed the module without points.
  const setting = { setting_id: 'allow_score_for_late_answer', enabled: true, value: '' };
  sandbox.world.instances[0]?.settings.push(setting);
  expect((await enter('emily', 104).play(MISSED)).ROUND).toMatchObject({ totalScoreBonus: '100' });
});

test('a recognition after the end of its module is a late answer', async () => {
  const THANKS = 2020401;
  const company = sandbox.world.instances[0]!;
  const { round } = findRound(company, THANKS);
  // Nine recognitions are needed and each one brings 10 points, so the few that the test sends
  // leave room for more.
  Object.assign(round.acknowledgement_criteria!, {
    number_of_acknowledgements_sent: 9,
    points_per_acknowledgement_sent: 10,
  });
  const { attemptID } = (await enter().open(THANKS)).ROOT!.ROUND!;
  // This is the record in the world itself and not a copy, so its `points` show the effect of each
  // request without asking the server.
  const attempt = company.attempts.find(({ attempt_id }) => attempt_id === Number(attemptID))!;
  const { access_token } = sandbox.signIn('aurora', 'ana');
  const thank = async () => {
    const acknowledgement = { user_id: 112, text: 'Obrigada!' };
    const sent = { activity_id: round.activities[0]?.activity_id, attempt_id: attemptID, acknowledgement };
    return (await client.send('POST', '/api/aurora/answers', sent, access_token)).status;
  };
  await thank();
  const { points } = attempt;
  // The first recognition is sent while the module is open. Its end is then set to tomorrow, and
  // two days later the module is over.
  round.end_date = dateText(addDays(sandbox.clock.now(), 1));
  sandbox.clock.advance(2 * DAY);
  // The list is filled from left to right, so the recognition is sent before the points are read.
  // It is accepted, but the points don't change.
  expect([await thank(), attempt.points]).toEqual([201, points]);

  changeSetting(company.settings, 'allow_score_for_late_answer', { enabled: true });
  // The sum rises by 20 and not by 10: with the setting on, the late recognition from before
  // counts as well as the new one.
  expect([await thank(), attempt.points]).toEqual([201, points + 20]);
  // Without late answers the request is refused outright, instead of being stored without points
  // as above.
  changeSetting(company.settings, 'allow_late_answer', { enabled: false });
  expect(await thank()).toBe(403);
});

test('a challenge is sent once, and decided when both people have played', async () => {
  const DUEL = 2010205;
  const [ana, emily] = [enter(), enter('emily', 104)];
  const find = async (filter: string) =>
    listOf((await ana.request('getUsersToChallenge', { roundId: DUEL, top: 5, filter })).ROOT.CHALLANGE.USER);
  // An empty filter lists as many people as `top` allows, here five. A name narrows the list to
  // the people it fits.
  expect(await find('')).toHaveLength(5);
  expect(await find('carter')).toMatchObject([{ id: '104', canBeChallenged: 'true' }]);

  const send = async () =>
    (await ana.request('setChallenge', { roundId: DUEL, challenger: 101, challenged: 104 })).ROOT.RETURN
      .sucess;
  // The two requests run one after the other. The second is answered with `false`, because the
  // challenge already exists.
  expect([await send(), await send()]).toEqual(['true', 'false']);
  expect((await emily.open(DUEL)).ROOT?.CHALLENGE?.status).toBe('challenged');

  const score = async () => (await ana.api('/users/101/competitions/201')).results[0].score;
  const before = await score();
  // Ana has finished, but the challenge stays open until Emily has played, too. Emily then fails
  // and sees at once that she lost, while Ana finds out when she opens the module again.
  expect((await ana.play(DUEL)).CHALLENGE?.status).toBe('challenger');
  expect((await emily.play(DUEL, false)).CHALLENGE?.status).toBe('loser');
  expect((await ana.open(DUEL)).ROOT?.CHALLENGE?.status).toBe('winner');
  // The score was read before Ana played, so the 130 points include her own result as well as
  // whatever the decision of the challenge adds.
  expect((await score()) - before).toBe(130);
});

test('a module is loaded with its saved states and the time spent', async () => {
  const ana = enter();
  const { attemptID, ACTIVITY } = (await ana.open(QUIZ)).ROOT!.ROUND!;
  const { activityId } = listOf(ACTIVITY)[0]!;
  const { access_token } = sandbox.signIn('aurora', 'ana');
  const ids = `customerId=aurora&userId=101&competitionId=201&roundId=${QUIZ}&attemptId=${attemptID}`;
  // The saved state is sent as a form, which the body of type `URLSearchParams` brings about. The
  // ids travel in the address.
  await sandbox.app.request(`/ws/setLocation.aspx?${ids}&activityId=${activityId}&time=0`, {
    method: 'POST',
    headers: { authorization: `Bearer ${access_token}` },
    body: new URLSearchParams({ xmlData: '{"page":3}' }),
  });
  // Reports time spent on the first activity of Ana's attempt. The token can be replaced to try
  // the same request as another person.
  const report = (seconds: number, token = access_token) =>
    client.send(
      'POST',
      `/api/aurora/attempts/${attemptID}/activityAccess`,
      { activity_id: activityId, time_in_seconds: seconds },
      token,
    );
  // The reports are added up, 10 and 5 seconds to 15. Emily's 10 seconds are refused with 403 and
  // must not appear in the sum.
  await report(10);
  await report(5);
  expect((await report(10, sandbox.signIn('aurora', 'emily').access_token)).status).toBe(403);

  // The state comes back as the same text that was sent, without being parsed on the way.
  expect(listOf((await ana.open(QUIZ)).ROOT?.ROUND?.ACTIVITY)[0]?.location).toBe('{"page":3}');
  const attempt = sandbox.world.instances[0]?.attempts.find(
    ({ attempt_id }) => String(attempt_id) === attemptID,
  );
  expect(attempt?.seconds).toEqual({ [activityId]: 15 });
  expect(await ana.seeTrack(QUIZ)).toMatchObject({ status: 'current', attemptId: attemptID });
});

test('the list of tracks has the legacy form: all values as texts, single entries as records', async () => {
  const silvia = enter('silvia', 111);
  const { TRACKS, ACHIEVEMENTS } = (await silvia.request('getTrack', { competitionId: 205 })).ROOT;
  // A group without entries is an empty record, not an empty list. The same holds for the tracks
  // at the end of the test.
  expect(ACHIEVEMENTS).toEqual({});
  // The single track is a record of its own, while its several modules form a list. Code that
  // reads this response must handle both, as `listOf` does in other tests.
  expect(TRACKS.TRACK).toMatchObject({
    trackId: '20501',
    typeId: 'lista',
    main: 'true',
    isMandatory: '0',
    canPrintCertificate: 'false',
  });
  expect(TRACKS.TRACK.ROUND[0]).toMatchObject({
    roundId: '2050101',
    thumbnailRound: 'rodada_thumbnail_0',
    maxScore: '100',
    isStudentLate: 'false',
    approved: '0',
  });
  // Collects the values at the ends of the nested data. Null is not entered but returned as a
  // value, so it would fail the check for texts below.
  const leaves = (value: unknown): unknown[] =>
    typeof value === 'object' && value ? Object.values(value).flatMap(leaves) : [value];
  expect(leaves(TRACKS).every((leaf) => typeof leaf === 'string')).toBe(true);
  expect((await silvia.request('getTrack', { competitionId: 204 })).ROOT.TRACKS).toEqual({});
});

test('playing as another person, or in another environment than one’s own, is refused', async () => {
  const { access_token } = sandbox.signIn('aurora', 'davi');
  const page = (userId: number, roundId: number) =>
    `/ws/getRound.aspx?customerId=aurora&userId=${userId}&roundId=${roundId}&attemptId=0`;
  const statusOf = async (path: string) => (await client.get(path, access_token)).status;
  // User 103 is Davi himself, so the first page is allowed. The next differs only in the user and
  // the last only in the module, so each refusal has a single cause.
  expect(await statusOf(page(103, QUIZ))).toBe(200);
  expect(await statusOf(page(101, QUIZ))).toBe(403);
  expect(await statusOf(page(103, 2020101))).toBe(403);
});

test('a completed track opens again when its recertification is due, and its learners are told', async () => {
  const instance = sandbox.world.instances[0]!;
  const TRACK = 21101;
  const rounds = [2110101, 2110102, 2110103];
  const asTomas = () => enter('tomas', 112);
  const statuses = async () => {
    const { ROOT } = await asTomas().request('getTrack', { competitionId: 211 });
    return ROOT.TRACKS.TRACK.ROUND.map(({ status }: { status: string }) => status);
  };
  const titles = async () => {
    const { ROOT } = await asTomas().request('getUserNotifications', { competitionId: 211, pageSize: 99 });
    return listOf(ROOT.NOTIFICATIONS.NOTIFICATION.EVENTS.EVENT).map(({ title }: { title: string }) => title);
  };
  // Only moves the clock by a number of days. Renewals follow from the date when the next request
  // is made.
  const renew = (days: number) => sandbox.clock.advance(days * DAY);

  expect(await statuses()).toEqual(['done', 'done', 'done']);
  const [before] = (await asTomas().api('/users/112/competitions/211')).results;
  // An exemption with dates applies only to the first time through the track.
  const [start_date, end_date] = [-200, -190].map((days) => dateText(addDays(sandbox.clock.now(), days)));
  // The period of this exemption lies 200 to 190 days back. If it also applied to the renewed
  // track, the first module would count as over and not as open.
  instance.exemptions.push({
    ...{ round_exemption_id: 9, round_id: rounds[0]!, user_id: 112 },
    ...{ start_date: start_date!, end_date: end_date! },
  });
  renew(30);
  expect(await statuses()).toEqual(['not_started', 'not_started', 'not_started']);
  // A wrong number of days reopens completed tracks by mistake. Once an administrator corrects the number,
  // the tracks must count as completed again.
  const expireAfter = async (days: number) => {
    // The id goes into the address, and the remaining fields are sent back unchanged except for
    // the number of days.
    const { recertification_id, ...record } = instance.recertifications.find(
      (one) => one.track_id === TRACK,
    )!;
    const sent = { ...record, expiration_period_certification_in_days: days };
    const { access_token } = sandbox.signIn('aurora', 'marina');
    await client.send('PUT', `/api/aurora/recertification/${recertification_id}`, sent, access_token);
  };
  // With 365 days the completion is still valid, so the renewal made under the shorter period must
  // be withdrawn. Going back to 90 days makes it due again.
  await expireAfter(365);
  expect(await statuses()).toEqual(['done', 'done', 'done']);
  await expireAfter(90);
  expect(await statuses()).toEqual(['not_started', 'not_started', 'not_started']);
  // The list is copied, because the world's own list could change in place and would then be
  // compared with itself.
  const renewals = [...instance.renewals];
  await expireAfter(90);
  expect(instance.renewals).toEqual(renewals);
  // The newest title comes first. Although the track was reopened twice by changing the days, it
  // is announced only once.
  expect(await titles()).toEqual(['Trilha disponível de novo', 'Trilha concluída']);
  // Reopening a track must not take away points that were earned the first time.
  expect((await asTomas().api('/users/112/competitions/211')).results[0].score).toBe(before.score);

  // Two of the three modules are completed again, so the renewal is still open when its time runs
  // out. This leads to a warning first and then to the notice that the certification has expired.
  for (const round of rounds.slice(0, 2)) await asTomas().play(round);
  renew(30);
  expect((await titles()).slice(0, 2)).toEqual(['Certificação expirada', 'Certificação perto de expirar']);
  // The last module is played after the expiry. It still completes the track, and the two modules
  // played before the expiry keep counting.
  await asTomas().play(rounds[2]!);
  expect(await statuses()).toEqual(['done', 'done', 'done']);

  const marina = sandbox.signIn('aurora', 'marina').access_token;
  const tries = `/api/aurora/attempts?roundIds=${rounds[0]}&user=112`;
  const ids = (await client.get(tries, marina)).body.results.map(
    (attempt: { attemp_recertification_id: number | null }) => attempt.attemp_recertification_id,
  );
  // The newer attempt comes first and names the renewal in which it was made. The one from the
  // first time through the track has null.
  expect(ids).toEqual([instance.renewals.find(({ track_id }) => track_id === TRACK)?.renewal_id, null]);
});

test('the search finds activities by their titles, in the tracks that the learner takes alone', async () => {
  const aurora = sandbox.world.instances[0]!;
  const { environment, track, round } = findRound(aurora, TIMED);
  const { title } = findActivity(aurora, round.activities[0]!.activity_id);
  const { access_token } = sandbox.signIn('aurora', 'ana');
  // Searches by the title of the activity unless another text is given, and reduces each hit to
  // its type, name and address so that whole hits can be compared.
  const find = async (text = title) => {
    const path = `/api/aurora/search/user/101?search=${encodeURIComponent(text)}`;
    const { body } = await client.send('POST', path, undefined, access_token);
    return body.map((item: SearchItem) => [item.entity_type_id, item.name, item.route_navigation]);
  };
  const found = ['AT', title, `/competition/201/round/${TIMED}`];
  expect(await find()).toContainEqual(found);
  // Searching for the module's name must not bring up its activities. Only their own titles count.
  expect(await find(round.name)).not.toContainEqual(found);
  const ana = environment.members.find(({ user_id }) => user_id === 101)!;
  // Leaves Ana all her tracks except the one with this activity. The same search then has to miss
  // it, which shows that the results depend on the learner's tracks and not just on the
  // environment.
  ana.tracks = profilesIn(environment, 101).filter(({ track_id }) => track_id !== track.record.track_id);
  expect(await find()).not.toContainEqual(found);
});
