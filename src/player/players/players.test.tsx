/*
 * Draws one activity player at a time and checks what it reports while a learner works: answer
 * strings, completions with their score, and windows opened. The arrays that `drawPlayer` returns
 * fill up as reports come in, so the tests compare them in order and sometimes by position. The
 * app config is set anew before each test, and the recorded `window.open` calls and the local
 * storage are emptied after each, because a leftover of one test would change the counts or
 * answers of the next.
 */
import { act, cleanup, screen, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { setAppConfig } from '~/core/config';
import { ActivityStatus } from '~/data/activityStatuses';
import { appConfigFor } from '../../../sandbox/appConfig';
import { createSandbox } from '../../../sandbox/createSandbox';
import { barriers } from '../../../tests/drawInApp';
import { drawPlayer } from '../../../tests/drawPlayer';
import { feedbackOf } from '../feedback';
import { activityStatusOf } from '../menu/activityStatus';
import { Essay } from './Essay';
import { ExternalActivity } from './ExternalActivity';
import { LudicHtml } from './games/LudicHtml';
import { InfoActivity } from './InfoActivity';
import { MultipleQuiz } from './MultipleQuiz';
import { Quiz } from './Quiz';
import { Reading } from './Reading';
import { TrueOrFalse } from './TrueOrFalse';

/**
 * Replaced once for the whole file, so that tests can read the addresses without opening windows.
 * The result null is also what browsers return when they block a window.
 */
const openWindow = vi.spyOn(window, 'open').mockReturnValue(null);
beforeEach(() => {
  const origin = 'http://localhost:3000';
  setAppConfig(appConfigFor(createSandbox().world, { own: origin, files: origin, authoring: origin }));
});
afterEach(() => {
  // Forgets the recorded calls but keeps the replacement, which is installed only once.
  openWindow.mockClear();
  localStorage.clear();
});

/**
 * The ids run from '1' to '3'. Flags are text here, as in the activity data below, and only East,
 * with id '2', has `canHide` set to 'true'.
 */
const CHOICES = ['North', 'East', 'South'].map((text, index) => ({
  alternativeId: `${index + 1}`,
  text,
  canHide: String(text === 'East'),
}));

test('an answer lists every alternative, also one that help has removed', async () => {
  const { user, answers } = drawPlayer(Quiz, {
    ALTERNATIVE: CHOICES,
    enableHint: 'true',
    HINT: { text: 'Look at the sun.' },
    allowDeleteAlternative: 'true',
  });
  expect(await barriers()).toEqual([]);
  await user.click(screen.getByLabelText('South'));
  await user.click(screen.getByLabelText('East'));
  // Each answer names all three ids, so choosing East after South moves the single true from 3 to
  // 2.
  expect(answers).toEqual(['1=false;2=false;3=true;', '1=false;2=true;3=false;']);

  await user.click(screen.getByRole('button', { name: 'Eliminate choices' }));
  // East is both the current choice and the only one that can be hidden. Help disables it but
  // leaves it checked, so the answer still stands.
  expect(screen.getByLabelText('East')).toMatchObject({ checked: true, disabled: true });
  await user.click(screen.getByRole('button', { name: 'Hint' }));
  expect(screen.getByRole('alertdialog').textContent).toContain('Look at the sun.');
});

test('help is no longer offered once the attempt has ended', () => {
  const help = {
    enableHint: 'true',
    HINT: { text: 'Look at the sun.' },
    allowDeleteAlternative: 'true',
  } as const;
  drawPlayer(Quiz, { ALTERNATIVE: CHOICES, ...help }, { status: 'done' });
  // Looks for a button of any name, which covers the hint and the elimination at once.
  expect(screen.queryByRole('button')).toBeNull();
});

test('an answered poll isn’t marked, and its title is the question if there is no other text', () => {
  // Gives North, at index 0, the answer 'true' and the other two 'false'.
  const answered = CHOICES.map((choice, index) => ({ ...choice, answer: String(index === 0) }));
  // The poll carries the result 'incorrect', so the missing "wrong answer" below shows that the
  // type of the activity outweighs its result.
  const poll = { type: 'pesquisaMultiplaEscolha', isDone: 'true', isCorrect: 'incorrect' } as const;
  const FEEDBACKS = { FEEDBACK: [{ typeID: 'correto', text: 'Thank you!' }] };
  // The question holds markup and a space but nothing to read, so the group has to take its name
  // from the title.
  const activity = { ...poll, question: '<p> </p>', title: 'Where to?', ALTERNATIVE: answered, FEEDBACKS };
  drawPlayer(Quiz, activity, { status: 'done', allowMyAnswer: 'true' });
  expect(screen.getByRole('group', { name: 'Where to?' }).textContent).not.toMatch(/wrong answer/i);
  expect(feedbackOf(activity)?.message).toBe('Thank you!');
  const round = { status: 'done' };
  const facts = { activity: { activityId: '7', ...activity }, round, isLateWorthless: false };
  expect(activityStatusOf(facts)).toBe(ActivityStatus.DONE);
});

test('a learner can take back each of several choices', async () => {
  const { user, answers } = drawPlayer(MultipleQuiz, { ALTERNATIVE: CHOICES });
  // Turns on North, then South, and turns them off in the same order. The second report therefore
  // has 1 and 3 true, and the fourth has none.
  for (const name of ['North', 'South', 'North', 'South']) await user.click(screen.getByLabelText(name));
  expect(answers.at(1)).toBe('1=true;2=false;3=true;');
  expect(answers.at(-1)).toBe('1=false;2=false;3=false;');
});

test('a learner whose choice was deleted has no answer until they choose again', async () => {
  const earlier = drawPlayer(MultipleQuiz, { ALTERNATIVE: CHOICES });
  await earlier.user.click(screen.getByLabelText('South'));
  cleanup();
  // The slice leaves out South, which was chosen in the earlier player. The new player reports
  // undefined before any click, so the clicks are compared from index 1 on.
  const { user, answers } = drawPlayer(MultipleQuiz, { ALTERNATIVE: CHOICES.slice(0, 2) });
  expect(answers).toEqual([undefined]);
  for (const name of ['North', 'North']) await user.click(screen.getByLabelText(name));
  // Taking back a choice gives a list of false values, which is an answer, unlike the undefined at
  // the start.
  expect(answers.slice(1)).toEqual(['1=true;2=false;', '1=false;2=false;']);
});

test('statements are answered once each is marked as true or false', async () => {
  const { user, answers } = drawPlayer(TrueOrFalse, { ALTERNATIVE: CHOICES });
  expect(await barriers()).toEqual([]);
  // One click for each of the three statements. The first two leave a statement unmarked and
  // report undefined; the third makes the answer complete.
  for (const radio of screen.getAllByRole('radio', { name: 'False' })) await user.click(radio);
  // Changes the first statement only, so 1 becomes true while 2 and 3 stay false.
  await user.click(screen.getAllByRole('radio', { name: 'True' })[0]!);
  const complete = ['1=false;2=false;3=false;', '1=true;2=false;3=false;'];
  expect(answers).toEqual([undefined, undefined, ...complete]);
});

test('an emptied text field counts as unanswered', async () => {
  const { user, answers } = drawPlayer(Essay, {});
  const box = screen.getByRole('textbox', { name: 'Why?' });
  await user.type(box, 'So');
  await user.clear(box);
  // There is one report for each typed letter, and clearing reports undefined rather than an empty
  // text.
  expect(answers).toEqual(['S', 'So', undefined]);
});

test.each([
  { case: 'a link', address: 'a.example/', round: {}, opened: ['https://a.example/'], completed: 1 },
  { case: 'a session in person', address: '', round: {}, opened: [], completed: 1 },
  {
    case: 'a link that its company counts itself',
    address: 'https://a.example/',
    round: { tobrelUniversityRound: 'true' },
    opened: ['https://a.example/'],
    completed: 0,
  },
])('$case opens $opened and completes $completed activities', async (row) => {
  const { user, completions } = drawPlayer(ExternalActivity, { address: row.address }, row.round);
  await user.click(screen.getByTestId('ExternalActivity__Access'));
  expect(openWindow.mock.calls.map(([url]) => url)).toEqual(row.opened);
  expect(completions).toHaveLength(row.completed);
  // The finish button is there exactly when opening didn't complete the activity: 1 - 0 gives one
  // button, 1 - 1 gives none.
  expect(screen.queryAllByRole('button', { name: 'Finish activity' })).toHaveLength(1 - row.completed);
});

// The third address ends like a PDF, so its extension must not decide before its scheme does.
test.each(['javascript:alert(1)', 'data:text/html,hi', 'javascript:alert(1)//guide.pdf'])(
  'a reading at %s shows and opens nothing',
  (address) => {
    const { confirmRef, completions } = drawPlayer(Reading, { address, previewInPlayer: 'true' });
    expect(document.querySelector('iframe, img, video')).toBeNull();
    act(() => confirmRef.current?.());
    // Nothing opens, yet confirming still completes the reading once.
    expect([openWindow.mock.calls.length, completions.length]).toEqual([0, 1]);
  },
);

test('a reading that is shown in the module counts only if there was a network to show it', () => {
  // Replaces the getter of `navigator.onLine`, so that the player starts without a network and the
  // first confirmation counts for nothing.
  const onLine = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  const { completions, confirmRef } = drawPlayer(Reading, {
    address: 'https://a.example/guide.html',
    previewInPlayer: 'true',
  });
  act(() => confirmRef.current?.());
  expect(completions).toEqual([]);

  onLine.mockReturnValue(true);
  // A changed getter notifies nobody, so the event has to tell listeners that the network is back.
  act(() => void window.dispatchEvent(new Event('online')));
  // The getter says offline again at the second confirmation, which still counts because there was
  // a network in between.
  onLine.mockReturnValue(false);
  act(() => confirmRef.current?.());
  onLine.mockRestore();
  expect(completions).toEqual(['100']);
});

test('a PDF counts as read once it is closed', async () => {
  const { user, completions, confirmRef } = drawPlayer(Reading, { address: 'https://a.example/guide.pdf' });
  // Confirming only opens the preview here; the completion waits for its Close button.
  act(() => confirmRef.current?.());
  const preview = screen.getByRole('dialog', { name: 'guide.pdf' });
  expect(completions).toEqual([]);
  await user.click(within(preview).getByRole('button', { name: 'Close' }));
  expect(completions).toEqual(['100']);
});

test.each([
  ['a sheet', 'a.example/prices.xlsx', 'https://a.example/prices.xlsx'],
  ['a picture', 'https://a.example/map.png', expect.stringContaining('filemanager/file?entityId=7')],
])('a reading that is %s opens in a new window and is completed at once', (_, address, opened) => {
  const { completions, confirmRef } = drawPlayer(Reading, { address });
  act(() => confirmRef.current?.());
  expect(openWindow.mock.calls.map(([url]) => url)).toEqual([opened]);
  expect(completions).toEqual(['100']);
});

test('only a page framed in the text may finish it, whichever host the page has moved on to', () => {
  const question = '<iframe src="https://game.example/play"></iframe>';
  const { completions } = drawPlayer(InfoActivity, { question });
  const data = JSON.stringify({ message: 'setAnswer', param: { score: 80 } });
  // Both messages have the same data and origin and differ only in their source, so the source
  // alone decides. The origin has a www that the address of the frame lacks.
  const send = (source: Window | null) =>
    window.dispatchEvent(new MessageEvent('message', { data, origin: 'https://www.game.example', source }));
  send(window);
  expect(completions).toEqual([]);
  send(document.querySelector('iframe')!.contentWindow);
  expect(completions).toEqual(['80']);
});

test('a game whose files are still to be uploaded says so', () => {
  drawPlayer(LudicHtml, { type: 'ludica_html', address: '' });
  // Serves as a check in itself, because `getByText` throws if no element matches.
  screen.getByText(/^Content not available/);
  expect(document.querySelector('iframe, .Spinner')).toBeNull();
});
