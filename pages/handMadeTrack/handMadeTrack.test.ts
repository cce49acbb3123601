/*
 * Runs the page's markup with its scripts and plays the application around it by dispatching
 * `message` events. `beforeAll` prepares the page once, so both tests share its elements,
 * listeners and last list of modules. `posted` collects what the page sends out.
 */
import { beforeAll, expect, it, vi } from 'vitest';
import page from './index.html?raw';

/**
 * `more` is spread last, so it replaces the default fields of the same name.
 */
const entry = (roundid: string, more = {}) => ({
  roundid,
  name: `Módulo ${roundid}`,
  status: 'done',
  approved: 'true',
  showscore: 'true',
  roundstatus: { status: 'status-aprovada', textStatus: 'Aprovado', icon: 'icon-aprovada' },
  ...more,
});
const ROUNDS = [
  entry('54', { showstars: 'true', stars: '2', score: 80 }),
  entry('55', { status: 'current' }),
];

/**
 * `window.parent` is this same window when no frame surrounds it, so the mock records what the
 * page sends to its parent.
 */
const posted = vi.spyOn(window, 'postMessage').mockImplementation(() => {});

const tell = (origin: string, round: unknown[]) =>
  window.dispatchEvent(
    new MessageEvent('message', {
      origin,
      data: JSON.stringify({ message: 'setTrackData', param: { trackData: { round } } }),
    }),
  );

const spotAt = (index: number) => document.querySelector<HTMLElement>(`.round${index}`)!;
const shown = () => [0, 1, 2].filter((index) => spotAt(index).style.display !== 'none');

beforeAll(async () => {
  // Scripts in markup inserted this way don't run, which is why the module is imported below.
  document.body.innerHTML = new DOMParser().parseFromString(page, 'text/html').body.innerHTML;
  // The icon starts with a class of its own, to prove that updates leave foreign classes in place.
  spotAt(0).insertAdjacentHTML('beforeend', '<i class="large" js-element="icon"></i>');
  await import('./orvaneTrack');
  const { init } = window.Orvane!.Track as { init(page: { track: Element }): Promise<void> };
  await init({ track: document.querySelector('#orvaneCustomTrack2')! });
});

it('a page asks only the application for its modules, and shows a place for each', () => {
  expect(posted.mock.calls).toEqual([['{"message":"getTrackData"}', window.location.origin]]);
  tell('https://elsewhere.example', ROUNDS);
  expect(shown()).toEqual([]);
  tell(window.location.origin, ROUNDS);
  // The third place stays hidden because the list has two entries.
  expect(shown()).toEqual([0, 1]);
  expect(spotAt(0).getAttribute('en-goals')).toBe('0');
  // Modules in progress don't show a score yet.
  expect([0, 1].map((index) => spotAt(index).getAttribute('en-showscore'))).toEqual(['true', 'false']);
});

it('a module’s place shows its details, and a click starts the module once', () => {
  // Sends the modules again. This must not make a click open a module twice.
  tell(window.location.origin, ROUNDS);
  // The second update removes the old icon class before adding it again, so it appears once.
  expect(spotAt(0).querySelector('i')?.className).toBe('large icon-aprovada');
  spotAt(0).dispatchEvent(new Event('pointerenter'));
  const box = document.querySelector('.box-infos')!;
  expect(box.textContent).toContain('80 points');
  expect(box.querySelectorAll('.ico-fill')).toHaveLength(2);

  // Forgets the earlier `getTrackData` message, so that the list below holds nothing but the
  // result of the click.
  posted.mockClear();
  spotAt(1).click();
  const sent = posted.mock.calls.map(([message]) => JSON.parse(message as string));
  expect(sent).toEqual([{ message: 'roundOnClick', param: { round: ROUNDS[1] } }]);
});
