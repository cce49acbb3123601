/*
 * Plays the same module in two places at once, as two devices or as two tabs, and checks which
 * progress survives. `openModule` opens the first page and `openBeside` the second, and the
 * helpers `attemptAt`, `answersAt` and `statesAt` read what reached the sandbox. Most steps wait
 * for a saved state before the other page acts, because the order in which states arrive decides
 * which page is behind. Time is moved by a simulated clock, and the sandbox is reset before each
 * test.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { type Application, startApplication } from './application';
import { chooseAnswers, openCourse, sendAnswers } from './playCourse';
import { playFilm } from './playFilm';

const FILM_AND_STORY = 2010308;
const COURSE = 2030201;
/**
 * After a pause of this length, the application checks whether the learner has continued on another device.
 */
const PAUSE_MS = 31_000;

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());
beforeEach(() => application.sandbox.reset());

async function openModule(round: number): Promise<Page> {
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=ana');
  await page.getByText('Do grão à xícara').waitFor();
  // Replaces the page's timers before the module opens, so that the module's pauses and time
  // limits can be passed without real waiting.
  await page.clock.install();
  // The competition is the round's number without its last four digits: 2010308 leads to 201, and
  // 2030201 to 203.
  await page.goto(`${application.address}/#/competition/${Math.floor(round / 10_000)}/round/${round}`);
  return page;
}

/** Opens the same module a second time. */
async function openBeside(page: Page, place: string, round: number): Promise<Page> {
  // A device gets its own sign-in through `openModule`. A tab comes from the same context instead,
  // so it shares the browser's storage.
  if (place === 'device') return openModule(round);
  const tab = await page.context().newPage();
  await tab.goto(page.url());
  return tab;
}

const attemptAt = (round: number) =>
  application.sandbox.world.instances
    .flatMap(({ attempts }) => attempts)
    .findLast(({ round_id, user_id }) => round_id === round && user_id === 101);
const answersAt = (round: number) => attemptAt(round)?.answers.map(({ text }) => text);
/**
 * Joins the decoded states of all locations into one text to search in. Before an attempt exists
 * this is an empty string, so a poll on it simply goes on waiting.
 */
const statesAt = (round: number) =>
  Object.values(attemptAt(round)?.locations ?? {})
    .map(decodeURI)
    .join();

/** Closes the message that the learner has gone on in another tab or on another device. */
async function readElsewhere(page: Page) {
  const alert = page.getByRole('alertdialog', { name: /em outro aparelho ou em outra janela/ });
  await alert.getByRole('button').click();
  await alert.waitFor({ state: 'detached' });
}

test.each(['device', 'tab'])(
  'a film continues from the position on another %s, and counts when it ends',
  async (place) => {
    const here = await openModule(FILM_AND_STORY);
    await here.locator('video').waitFor();
    const there = await openBeside(here, place, FILM_AND_STORY);
    await playFilm(there, 8);
    // The position must have reached the server before the first page plays. Otherwise that page
    // would find nothing newer and go on from its own position.
    await expect.poll(() => statesAt(FILM_AND_STORY)).toContain('currentTime');
    await there.locator('video').evaluate((film: HTMLVideoElement) => film.pause());

    await playFilm(here, 0);
    await readElsewhere(here);
    const position = () => here.locator('video').evaluate((film: HTMLVideoElement) => film.currentTime);
    // The first page had not played this far itself, so a position of 12 seconds or more must come
    // from the other one.
    await expect.poll(position).toBeGreaterThanOrEqual(12);

    await playFilm(here, -2);
    await here.getByRole('button', { name: 'Iniciar simulação' }).waitFor();
    // Both pages played the film, but a single answer may be stored.
    expect(answersAt(FILM_AND_STORY)).toEqual(['100']);
  },
);

test.each(['device', 'tab'])(
  'a course closes once another %s has gone on, but its score counts',
  async (place) => {
    const here = await openModule(COURSE);
    const first = await openCourse(here);
    await first.course.getByRole('button', { name: 'Continuar' }).click();
    await expect.poll(() => statesAt(COURSE)).toContain('"lesson_location":"2"');

    const there = await openBeside(here, place, COURSE);
    const second = await openCourse(there);
    const note = second.course.getByLabel('Sua anotação');
    await note.fill('Daqui');
    await note.blur();
    await second.course.getByRole('button', { name: 'Continuar' }).click();
    await chooseAnswers(second.course);
    // Waits until both the note and a chosen answer are saved, so that the first page is clearly
    // behind when it continues.
    await expect.poll(() => statesAt(COURSE)).toMatch(/Daqui.*=1/);

    await here.clock.fastForward(PAUSE_MS);
    // The listener must exist before the click, because the course's window may close at once.
    const closed = first.opened.waitForEvent('close');
    await first.course.getByRole('button', { name: 'Continuar' }).click();
    await closed;
    await readElsewhere(here);
    // Closing the outdated course must not write its older state over the note.
    expect(statesAt(COURSE)).toContain('Daqui');

    const third = await openCourse(here);
    await third.course.getByRole('button', { name: 'Voltar' }).click();
    await expect.poll(() => third.course.getByLabel('Sua anotação').inputValue()).toBe('Daqui');
    // Going back saves a newer state from this page, which now leaves the other page behind. Its
    // score must count all the same.
    await expect.poll(() => statesAt(COURSE)).toContain('"lesson_location":"2"');

    // The course reports its last state just before its score.
    await there.clock.fastForward(PAUSE_MS);
    await sendAnswers(second.course);
    await there.getByText('Módulo concluído!').waitFor();
    expect(answersAt(COURSE)).toEqual(['67']);
  },
);

test.each(['device', 'tab'])(
  'a story whose time is up doesn’t end the one that continues on another %s',
  async (place) => {
    const here = await openModule(FILM_AND_STORY);
    await playFilm(here, -2);
    // Takes the page as an argument because both pages start the story in the same way.
    const start = (page: Page) => page.getByRole('button', { name: 'Iniciar simulação' }).click();
    await start(here);
    const quick = (page: Page) => page.getByRole('button', { name: 'Fica pronto em um minuto' });
    await quick(here).waitFor();
    // Leaves half a minute of the three minutes that the interactive story allows. Other tabs of the same
    // browser share this clock.
    await here.clock.runFor(150_000);

    const there = await openBeside(here, place, FILM_AND_STORY);
    await start(there);
    await quick(there).click();
    await there.getByText('A xícara encheu depressa demais').waitFor();
    await there.getByTestId('btGoNextScene').click();

    // Together with the first 150 seconds this makes 210, which is past the limit of 180, so the
    // story on this page runs out.
    await here.clock.runFor(60_000);
    await here.getByRole('button', { name: 'Concluir' }).click();
    await readElsewhere(here);
    // Only the film's answer is there: the story that ran out must not add a result while the
    // other page is still playing.
    expect(answersAt(FILM_AND_STORY)).toEqual(['100']);

    await there.getByRole('button', { name: 'Jogo fora' }).click();
    await there.getByTestId('btGoNextScene').click();
    await there.getByRole('button', { name: 'É assim mesmo' }).click();
    await there.getByTestId('btGoNextScene').click();
    await there.getByRole('button', { name: 'Concluir' }).click();
    await there.getByText('Módulo concluído!').waitFor();
    // The story's score follows the film's in the same attempt, once the other page has finished.
    expect(answersAt(FILM_AND_STORY)).toEqual(['100', '67']);
  },
);
