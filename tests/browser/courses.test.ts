/*
 * Plays courses, minigames and a company's own game in a browser, and compares what the pages show
 * with what the sandbox's world has stored. Tests usually enter through `play` and open the course
 * window with `openCourse`; then `placesIn` and `answersOf` read the stored attempts. Pages save
 * in the background, so these reads are mostly polled until the expected value appears. Tests that
 * prepare the world do so before the page is loaded or reloaded. Two pages take part in a course,
 * the application's and the course's own window, and many tests close or reload one while the
 * other goes on.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { askAgain } from '../../sandbox/world/reprocessing';
import { findRound } from '../../sandbox/world/rounds';
import { type Application, startApplication } from './application';
import { answerCourse, openCourse } from './playCourse';

/**
 * The test for the mobile shell reaches OTHER as COURSE + 1, so these two ids have to stay
 * consecutive.
 */
const [COURSE, OTHER, MINIGAME, HTML_GAME] = [2030201, 2030202, 2030203, 2030204];
const DOCUMENT = 2020302;

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());
// One application serves all tests, so without the reset `answersOf` would also report the scores
// of earlier tests.
beforeEach(() => application.sandbox.reset());

/**
 * Enters as ana and then moves to the module. The wait has to come first, because the new address
 * is built on `page.url()`, and until the application is shown that may still be the entry
 * address. Only the part after the # is replaced, by `#/competition/203/round/2030201` for COURSE,
 * so the host chosen in `options` stays.
 */
async function play(round: number, options?: Parameters<Application['open']>[1]): Promise<Page> {
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=ana', options);
  await page.getByText('Do grão à xícara').waitFor();
  await page.goto(new URL(`#/competition/203/round/${round}`, page.url()).href);
  return page;
}

/**
 * Collects the round's attempts from every instance and doesn't filter by learner.
 */
const triesAt = (round: number) =>
  application.sandbox.world.instances
    .flatMap(({ attempts }) => attempts)
    .filter(({ round_id }) => round_id === round);
/**
 * Gives one text for each stored answer and keeps duplicates: a score that was counted twice would
 * read ['67', '67']. A round without attempts gives [], like one without answers.
 */
const answersOf = (round: number) => triesAt(round).flatMap(({ answers }) => answers.map(({ text }) => text));
/**
 * Places are stored URI-encoded, so they are decoded to let tests search for plain text such as
 * "lesson_location":"2". Anything that isn't valid encoding makes `decodeURI` throw.
 */
const placesIn = (round: number) =>
  triesAt(round).flatMap(({ locations }) => Object.values(locations).map(decodeURI));

/** Reopens the attempts at a module's first activity, as administrators can when they change it. */
function reopen(id: number) {
  // Works on the first instance and passes the sandbox's own time. The exclamation marks check
  // nothing at run time: a module without activities fails here with a TypeError.
  const { world, clock } = application.sandbox;
  const [instance] = world.instances;
  const [placed] = findRound(instance!, id).round.activities;
  askAgain({ world, instance: instance!, now: clock.now() }, placed!.activity_id);
}

test.each([
  ['on our host', 'localhost'],
  ["on a company's own host", '127.0.0.1'],
])('%s, a course continues where it was left, and its score counts once', async (_, host) => {
  const page = await play(COURSE, { host });
  const [{ access_token } = { access_token: '' }] = application.sandbox.world.sessions;
  const addresses: string[] = [];
  // Listens on the context instead of the page, so that requests of the course window and its
  // frames are recorded too.
  page.context().on('request', (request) => addresses.push(request.url()));
  const first = await openCourse(page);
  await first.course.getByText('Ana').waitFor();
  // No address may contain the token, because courses on the same host could read it.
  expect(addresses.filter((address) => address.includes(access_token))).toEqual([]);
  expect(new URL(first.opened.url()).host).toBe(new URL(page.url()).host);
  await first.course.getByRole('button', { name: 'Continuar' }).click();
  // Waits until the platform has saved the learner's place in the course, as it would while a person writes a
  // note.
  await expect.poll(() => placesIn(COURSE).join()).toContain('"lesson_location":"2"');
  // The pipe, the quotes, the literal &quot; and the accents would each come back changed if the
  // note were escaped, unescaped or split once too often.
  await first.course.getByLabel('Sua anotação').fill('Pão | "café" &quot;já&quot;');
  await first.course.getByLabel('Sua anotação').blur();
  await expect.poll(() => placesIn(COURSE).join()).toContain('Pão');
  // The note has reached the sandbox by now, so the second window doesn't depend on a save that is
  // still under way.
  await first.opened.close();

  const second = await openCourse(page);
  const note = second.course.getByLabel('Sua anotação');
  // The page is visible before its script has filled in the note.
  await expect.poll(() => note.inputValue()).toBe('Pão | "café" &quot;já&quot;');
  await second.course.getByRole('button', { name: 'Continuar' }).click();
  await answerCourse(second.course);
  await second.course.getByText('67').waitFor();
  await page.getByText('Módulo concluído!').waitFor();
  await second.opened.close();
  expect(answersOf(COURSE)).toEqual(['67']);
});

test('a course continues from a very long place with an unknown status, and its score above 100 counts as 100', async () => {
  const page = await play(COURSE);
  // The attempt that is edited below has to exist already, so this waits until the module is
  // shown.
  await page.getByRole('button', { name: 'Acessar' }).waitFor();
  const { round } = findRound(application.sandbox.world.instances[0]!, COURSE);
  // These are 70,000 characters. `encodeURI` makes 168,000 of them, because each "Café " grows
  // from 5 to 12: é becomes %C3%A9 and the space %20.
  const written = 'Café '.repeat(14_000);
  // The location has 299 zeros before the 2, so it is very long but still 2 as a number. SCORM 1.2
  // writes "completed" in lower case, which makes "Completed" the unknown status.
  const stored = {
    lesson_location: '2'.padStart(300, '0'),
    suspend_data: `${written}|#|`,
    lesson_status: 'Completed',
  };
  const [attempt] = triesAt(COURSE);
  attempt!.locations[round.activities[0]!.activity_id] = encodeURI(JSON.stringify(stored));
  await page.reload();
  const { course } = await openCourse(page);
  const note = course.getByLabel('Sua anotação');
  // Comparing inside the poll keeps the long text out of the message if this fails.
  await expect.poll(async () => (await note.inputValue()) === written).toBe(true);
  await note.fill(`${written}com açúcar`);
  await note.blur();
  await expect.poll(() => placesIn(COURSE).join()).toContain('com açúcar');

  // Runs in the course's own frame, whose parent offers the SCORM API. The second score replaces
  // the first before the status is reported, so the answer has to be '100' and not the '67' that
  // 66.68 would give.
  await note.evaluate(() => {
    const { API } = window.parent;
    for (const score of [66.68, 100.02]) API?.LMSSetValue('cmi.core.score.raw', score);
    API?.LMSSetValue('cmi.core.lesson_status', 'passed');
  });
  await page.getByText('Módulo concluído!').waitFor();
  expect(answersOf(COURSE)).toEqual(['100']);
});

test('a course plays if its address belongs to a former file store that redirects', async () => {
  const page = await play(COURSE);
  const [former, store] = ['authoring', 'files'].map((name) =>
    page.url().replace(/localhost(:\d+).*/, `${name}.localhost$1`),
  );
  const { round } = findRound(application.sandbox.world.instances[0]!, COURSE);
  const activity = application.sandbox.world.instances[0]!.activities.find(
    ({ activity_id }) => activity_id === round.activities[0]!.activity_id,
  )!;
  activity.file = activity.file!.replace('{origin}', former!);
  const context = page.context();
  // The route answers for the former store itself and sends each request on to the same path in
  // the file store.
  await context.route(`${former}/**`, (route) =>
    route.fulfill({ status: 301, headers: { location: route.request().url().replace(former!, store!) } }),
  );
  // Keeps the real configuration except for `courseOrigins`. The route has to be in place before
  // the reload, which makes the application start again.
  await context.route('**/config.json', async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, json: { ...(await response.json()), courseOrigins: [former] } });
  });
  await page.reload();
  const { course } = await openCourse(page);
  await course.getByText('Ana').waitFor();
});

test('the course window in the file store removes the token from its address', async () => {
  const page = await play(COURSE);
  const [{ access_token } = { access_token: '' }] = application.sandbox.world.sessions;
  const store = `${application.address.replace('localhost', 'files.localhost')}/files`;
  const { round } = findRound(application.sandbox.world.instances[0]!, COURSE);
  const course = `${store}/aurora/cursos/scorm${round.activities[0]!.activity_id}/scormplayer.html`;
  // Two times in milliseconds, one second ago and one minute ahead, so the present lies between
  // them.
  const hash = `${Date.now() - 1000}_${Date.now() + 60_000}`;
  const opening = page.waitForEvent('popup');
  // Opens the window directly, so that its first address surely contains the token. `void` keeps
  // `evaluate` from trying to return the new window.
  await page.evaluate(
    (address) => void window.open(address),
    `${store}/_system/components/courseWindow/CourseWindow.html?courseUrl=${course}?hash=${hash}?auth=${access_token}`,
  );
  const opened = await opening;
  await opened.locator('#course[src]').waitFor();
  // Runs in the window and joins the three places where a script could still read an earlier
  // address: the current one, the referrer and the navigation entry it came from. A missing one
  // becomes an empty part.
  const cameFrom = () => [location.href, document.referrer, window.navigation.activation?.from?.url].join();
  expect(await opened.evaluate(cameFrom)).not.toContain(access_token);
});

test('data that a course writes while its window closes are there the next time', async () => {
  const page = await play(COURSE);
  const first = await openCourse(page);
  await first.course.getByRole('button', { name: 'Continuar' }).click();
  const note = first.course.getByLabel('Sua anotação');
  await note.fill('Primeiro');
  await note.blur();
  // Unlike the first text, this one isn't followed by `blur`, so the field still has the focus
  // when the window closes.
  await note.fill('Escrito no fim');
  first.opened.on('dialog', (dialog) => dialog.accept());
  // With `runBeforeUnload`, `close` doesn't wait until the page is gone. The event is therefore
  // requested beforehand and awaited afterwards, and the dialog is accepted because the window
  // would otherwise stay open.
  const closed = first.opened.waitForEvent('close');
  await first.opened.close({ runBeforeUnload: true });
  await closed;

  const second = await openCourse(page);
  const kept = second.course.getByLabel('Sua anotação');
  await kept.waitFor();
  expect(await kept.inputValue()).toBe('Escrito no fim');
});

test('a module whose course is also in another one gives only its own result', async () => {
  const [aurora] = application.sandbox.world.instances;
  const [placed] = findRound(aurora!, COURSE).round.activities;
  const course = aurora!.activities.find(({ activity_id }) => activity_id === placed!.activity_id);
  // The copy has the same file but another activity id, and it becomes OTHER's whole content.
  // Anything kept for each course instead of each activity would now mix up the two modules.
  aurora!.activities.push({ ...course!, activity_id: 999 });
  findRound(aurora!, OTHER).round.activities = [{ ...placed!, activity_id: 999 }];

  const page = await play(OTHER);
  const goTo = (round: number) => page.goto(new URL(`#/competition/203/round/${round}`, page.url()).href);
  const begun = await openCourse(page);
  await begun.course.getByRole('button', { name: 'Continuar' }).click();
  await expect.poll(() => placesIn(OTHER).join()).toContain('"lesson_location":"2"');
  await begun.opened.close();

  await goTo(COURSE);
  const ended = await openCourse(page);
  await ended.course.getByRole('button', { name: 'Continuar' }).click();
  await ended.course.getByLabel('Sua anotação').evaluate(() => {
    window.parent.API?.LMSSetValue('cmi.core.lesson_status', 'failed');
  });
  // A failed status without a score is stored as the answer '0'.
  await expect.poll(() => answersOf(COURSE)).toEqual(['0']);
  await ended.opened.close();

  await goTo(OTHER);
  const again = await openCourse(page);
  await again.course.getByRole('button', { name: 'Continuar' }).click();
  // One step leads from 2 to 3, so the course has continued; beginning anew would give 2 again.
  // The other module's failure hasn't become an answer here.
  await expect.poll(() => placesIn(OTHER).join()).toContain('"lesson_location":"3"');
  expect(answersOf(OTHER)).toEqual([]);
});

test('a course whose attempt was reopened begins anew, also on a device that has looked at its result', async () => {
  const page = await play(COURSE);
  const first = await openCourse(page);
  await first.course.getByRole('button', { name: 'Continuar' }).click();
  await first.course.getByRole('button', { name: 'Continuar' }).click();
  await answerCourse(first.course);
  await page.getByText('Módulo concluído!').waitFor();
  await first.opened.close();
  // Looking at the result after a reload brings the device into the state that reopening has to
  // overcome.
  await page.reload();
  const looked = await openCourse(page);
  await looked.course.getByText('67').waitFor();
  await looked.opened.close();

  reopen(COURSE);
  await page.reload();
  const again = await openCourse(page);
  await again.course.getByRole('button', { name: 'Continuar' }).click();
  await expect.poll(() => placesIn(COURSE).join()).toContain('"lesson_location":"2"');
  // The old 67 must not be sent for the reopened attempt.
  expect(answersOf(COURSE)).toEqual([]);
});

test('a file that was handed in before the attempt was reopened doesn’t count again', async () => {
  const page = await play(DOCUMENT);
  const address = page.url();
  await page
    .locator('#uploadActivity')
    .setInputFiles({ name: 'ficha.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF') });
  await page.getByRole('button', { name: 'Enviar' }).click();
  await page.getByText('Suas respostas aguardam correção.').waitFor();
  reopen(DOCUMENT);
  // Both addresses differ only after the #, so the application isn't loaded anew and keeps
  // whatever it holds in memory about the file.
  await page.goto(address.replace(/round.*/, ''));
  await page.goto(address);
  await page.getByText('Escolher arquivo').waitFor();
  // `count` doesn't wait, so it comes after the wait for the file chooser. Without this button,
  // the earlier file can't be confirmed again.
  expect(await page.getByTestId('Activity__Confirm').count()).toBe(0);
});

test('a course continues and reports its result after its window and the application were reloaded', async () => {
  const page = await play(COURSE);
  const { opened, course } = await openCourse(page);
  for (const one of [page, opened]) one.on('dialog', (dialog) => dialog.accept());
  const goOn = course.getByRole('button', { name: 'Continuar' });
  await goOn.click();
  await opened.reload();
  await course.getByLabel('Sua anotação').waitFor();

  await page.reload();
  await page.getByRole('button', { name: 'Acessar' }).waitFor();
  // The request is expected from the application's page, not from the course window, which shows
  // that the reloaded application is connected to the open course again. Listening starts before
  // the click so that a quick request isn't missed.
  const saving = page.waitForRequest(/setLocation/);
  await goOn.click();
  await saving;
  await page.getByText('O conteúdo foi aberto em outra janela').waitFor();
});

test.each([
  { happens: 'closes', counted: [], leave: (page: Page) => page.close() },
  {
    happens: 'loads another page of the application',
    // This page sends the result at once.
    counted: ['67'],
    // Leaving the module changes only the part after the #, so it takes the reload to end the
    // running page.
    async leave(page: Page) {
      await page.goto(page.url().replace(/round.*/, ''));
      await page.reload();
    },
  },
  {
    happens: 'leads to another site',
    counted: [],
    // Another host name is another origin for the browser, with storage of its own. `application`
    // is read when the test calls this, because it isn't set yet while the table is built.
    leave: (page: Page) => page.goto(application.address.replace('localhost', 'academy.localhost')),
  },
])(
  'a course goes on while its module’s tab $happens, and counts at the next visit',
  async ({ leave, counted }) => {
    const page = await play(COURSE);
    const address = page.url();
    const { opened, course } = await openCourse(page);
    page.on('dialog', (dialog) => dialog.accept());
    await course.getByRole('button', { name: 'Continuar' }).click();
    await expect.poll(() => placesIn(COURSE).join()).toContain('"lesson_location":"2"');
    await leave(page);

    await course.getByLabel('Sua anotação').fill('Sem o módulo');
    await course.getByRole('button', { name: 'Continuar' }).click();
    await opened.getByText('são enviados na sua próxima visita').waitFor();
    await opened.getByRole('button', { name: 'OK' }).click();
    await answerCourse(course);
    await course.getByText('67').waitFor();
    // The result arrives at once where a page of the application is still open, and stays away
    // where none is left to send it.
    await expect.poll(() => answersOf(COURSE)).toEqual(counted);

    // A new tab in the same context shares the browser's storage with the course window, as the
    // learner's next visit on the same device would.
    const next = await opened.context().newPage();
    await next.goto(address);
    // Where the result had already arrived, this also shows that the next visit doesn't add a
    // second one.
    await expect.poll(() => answersOf(COURSE)).toEqual(['67']);
    await next.getByText('1 de 1 atividades concluídas').waitFor();
    expect(placesIn(COURSE).join()).toContain('Sem o módulo');
  },
);

test('a course says that its module is closed where the device keeps nothing', async () => {
  const page = await application.open();
  // Another learning system gives this name to windows in which it opens the application.
  await page.evaluate(() => {
    window.name = 'orvaneWindow1';
  });
  await page.goto(`${application.address}/_sandbox/enter?customerId=aurora&login=ana`);
  await page.getByText('Do grão à xícara').waitFor();
  await page.goto(`${application.address}/#/competition/203/round/${COURSE}`);
  const { opened, course } = await openCourse(page);
  await course.getByText('Ana').waitFor();
  // With no module left to save for the course and nothing kept on the device, the course has to
  // say that progress is lost, not that it is sent later.
  await page.close();
  await course.getByRole('button', { name: 'Continuar' }).click();
  await opened.getByText('não pode ser salvo').waitFor();
});

test('a score that could not be sent is sent again once the learner closes the course', async () => {
  const page = await play(COURSE);
  const { opened, course } = await openCourse(page);
  for (const _ of [1, 2]) await course.getByRole('button', { name: 'Continuar' }).click();
  application.sandbox.faults.add({ on: 'GET /ws/setAnswers.aspx', status: 500 });
  await answerCourse(course);
  await page.getByText('Não foi possível enviar').waitFor();
  // No further answer is given, so the score that is sent now is the one from before the failure.
  await opened.close();
  await page.getByText('Módulo concluído!').waitFor();
  expect(answersOf(COURSE)).toEqual(['67']);
});

test('a course counts for itself while the learner opens a second one', async () => {
  const [aurora] = application.sandbox.world.instances;
  const { round } = findRound(aurora!, COURSE);
  const [placed] = round.activities;
  const course = aurora!.activities.find(({ activity_id }) => activity_id === placed!.activity_id);
  aurora!.activities.push({ ...course!, activity_id: 999, title: 'Segundo curso' });
  round.activities.push({ ...placed!, activity_id: 999, order: 1 });
  round.allow_navigation = true;
  const page = await play(COURSE);
  const first = await openCourse(page);
  // Dismissing keeps the first window open if it asks something while the second course is opened.
  first.opened.on('dialog', (dialog) => dialog.dismiss());
  await first.course.getByRole('button', { name: 'Continuar' }).click();

  await page.getByText('Segundo curso').first().click();
  const second = await openCourse(page);
  await second.course.getByText('Ana').waitFor();
  const saving = page.waitForRequest(/setLocation/);
  await first.course.getByRole('button', { name: 'Continuar' }).click();
  // The page now shows the second course, but the save has to name the first. The & ends the id,
  // so that 12 wouldn't match 123.
  expect((await saving).url()).toContain(`activityId=${placed!.activity_id}&`);
});

test('in the mobile shell, a course stays open until the learner closes it, and the module continues', async () => {
  const activitiesOf = (id: number) =>
    findRound(application.sandbox.world.instances[0]!, id).round.activities;
  // Gives the module something to continue with after the course.
  activitiesOf(COURSE).push(...activitiesOf(COURSE + 1));
  const page = await application.open('/_sandbox/shell?customerId=aurora&login=ana');
  await page.getByText('Do grão à xícara').waitFor();
  await page.goto(new URL(`#/competition/203/round/${COURSE}`, page.url()).href);
  await page.getByRole('button', { name: 'Acessar' }).click();
  // In the shell the course window is itself a frame, so the course lies three frames deep.
  const course = page.frameLocator('.IframeWindow__iframe').frameLocator('#course').frameLocator('iframe');
  await course.getByRole('button', { name: 'Continuar' }).click();
  await course.getByRole('button', { name: 'Continuar' }).click();
  await answerCourse(course);
  await expect.poll(() => answersOf(COURSE)).toEqual(['67']);
  // The result is already stored, yet the course is still shown. The next activity appears only
  // after the learner has closed it.
  await course.getByText('67').waitFor();
  await page.locator('.IframeWindow__top').getByRole('button').click();
  await page.getByText('Qual é o primeiro gesto').waitFor();
});

test('a course without permission doesn’t load', async () => {
  const page = await play(COURSE);
  application.sandbox.faults.add({ on: 'GET /api/*/activities/scorm/authorize', status: 403 });
  const { opened } = await openCourse(page);
  await opened.getByText('Problema ao carregar o curso').waitFor();
  // `frames` includes the main frame, so these are the window and its empty #course. A loaded
  // course would add its own frame inside #course.
  expect(opened.frames()).toHaveLength(2);
  expect(await opened.locator('#course').getAttribute('src')).toBeNull();
});

test('a course whose permission takes too long stays closed, and opens at another try', async () => {
  const page = await play(COURSE);
  // Forty seconds is longer than the window waits, so it offers another try before the answer
  // arrives.
  application.sandbox.faults.add({ on: 'GET /api/*/activities/scorm/authorize', delay: 40_000 });
  const { opened, course } = await openCourse(page);
  const tryAgain = opened.getByRole('button', { name: 'Tentar de novo' });
  await tryAgain.waitFor();
  expect(await opened.locator('#course').getAttribute('src')).toBeNull();
  await tryAgain.click();
  await course.getByText('Ana').waitFor();
});

test('a minigame keeps its state and each answer, and gives one score', async () => {
  const page = await play(MINIGAME);
  const game = page.frameLocator('.LudicIframe iframe');
  await game.getByRole('button', { name: 'Escura' }).click();
  await game.getByRole('button', { name: 'Clara' }).click();
  // Reloads in the middle of the game. The first two answers aren't repeated afterwards, so the
  // game has to remember them.
  await page.reload();
  await game.getByRole('button', { name: 'Abre e cresce' }).click();
  await game.getByRole('button', { name: 'Antes do cheiro' }).click();
  await game.getByText('67 pontos').waitFor();
  await page.getByText('Módulo concluído!').waitFor();
  expect(answersOf(MINIGAME)).toEqual(['67']);
  const details = application.sandbox.world.instances
    .flatMap(({ activities }) => activities)
    .flatMap(
      ({ minigame_answers = [] }) => minigame_answers as { question_id: string; total_lives?: number }[],
    );
  // The game's page sends the questions at the same time, so they arrive in any order.
  const lives = details.flatMap(({ question_id, total_lives }) =>
    total_lives ? [[question_id, total_lives]] : [],
  );
  // `sort` compares the pairs as text, such as "700,2", which suits ids of equal length. Answers
  // without lives were left out above.
  expect(lives.sort()).toEqual([
    ['700', 2],
    ['701', 1],
    ['702', 1],
  ]);
});

test('on a phone a minigame asks to be turned, and then has the whole screen', async () => {
  const phone = { viewport: { width: 360, height: 640 }, hasTouch: true, isMobile: true };
  const page = await play(MINIGAME, phone);
  await page.getByText('Gire o celular para jogar').waitFor();
  // Swapping width and height stands for turning the phone. Nothing is reloaded, so the page has
  // to react to the new size, and the poll gives it time.
  await page.setViewportSize({ width: 640, height: 360 });
  const game = page.locator('.LudicIframe__iframe');
  await expect.poll(() => game.boundingBox()).toMatchObject({ x: 0, y: 0, width: 640, height: 360 });
});

test('a company’s own game gets the learner’s name', async () => {
  const page = await play(HTML_GAME);
  const game = page.frameLocator('.LudicIframe iframe');
  await game.getByText('Grão ligeiro: Ana').waitFor();
  // The locator names no button, so a click fails if the game shows more than one at a time.
  for (let caught = 0; caught < 5; caught += 1) await game.getByRole('button').click();
  await page.getByText('Módulo concluído!').waitFor();
});
