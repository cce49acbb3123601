/*
 * Plays simulations on fake timers, to check that the clock resumes where it stopped and that a
 * scene whose media have ended leads on even if a tick follows at once. Each test clicks Start
 * first, since the story is closed until then, and moves the time by hand.
 */
import { act, cleanup, fireEvent, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { encodeJsonParam } from '~/core/addresses/addresses';
import { setEntity } from '~/core/store/entities';
import { drawPlayer } from '../../../../tests/drawPlayer';
import { Simulator } from './Simulator';

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

const parameters = encodeJsonParam({
  scenes: [
    { id: 'a', type: 'question', question: { question: '?', choices: [{ choice: 'Yes', score: 100 }] } },
  ],
  config: { enableTimer: true, maxTimer: 60 },
});

// The first row unmounts the player; the second only sends `pagehide` and leaves it mounted. The
// state has to be saved either way.
test.each([
  ['Back', cleanup],
  ['a reload', () => window.dispatchEvent(new Event('pagehide'))],
])('a simulation continues with the time that was left before %s', (_, leave) => {
  const { locations } = drawPlayer(Simulator, { parameters });
  fireEvent.click(screen.getByTestId('Simulator__Start'));
  // Each second gets its own `act`, so that React renders between the ticks. Two ticks from 60
  // leave 00:58.
  for (let seconds = 0; seconds < 2; seconds += 1) act(() => vi.advanceTimersByTime(1000));
  leave();
  // Read before `cleanup`, so that in the reload row unmounting can't supply the state.
  const location = locations.at(-1);
  cleanup();
  drawPlayer(Simulator, { parameters, location });
  fireEvent.click(screen.getByTestId('Simulator__Start'));
  expect(document.querySelector('.SimulatorTimer')?.textContent).toBe('00:58');
});

test.each([
  ['the next scene', 'b', 'And now?'],
  ['the score', undefined, 'End of the simulation'],
])('when a film and its sound end just before the clock ticks, %s follows', (_, goSceneId, text) => {
  const medias = { video: { url: 'greeting.mp4' }, audio: { url: 'greeting.mp3' } };
  const scenes = [
    { id: 'a', type: 'scene', medias, config: { advanceScene: 'when-media-ends' }, goSceneId },
    { id: 'b', type: 'question', question: { question: 'And now?', choices: [{ choice: 'Yes' }] } },
  ];
  const config = { enableTimer: true, maxTimer: 60 };
  const { store } = drawPlayer(Simulator, { parameters: encodeJsonParam({ scenes, config }) });
  act(() => void store.dispatch(setEntity('competitionRound', { ROOT: { ROUND: { timeLeft: '600' } } })));
  fireEvent.click(screen.getByTestId('Simulator__Start'));
  // Both ends and the tick share one `act` and so arrive back to back. The story must move on by
  // exactly one scene: a second step would skip the question.
  act(() => {
    for (const media of document.querySelectorAll('video, audio')) fireEvent.ended(media);
    vi.advanceTimersByTime(1000);
  });
  expect(screen.getByText(text)).toBeTruthy();
});
