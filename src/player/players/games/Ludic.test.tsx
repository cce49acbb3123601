/*
 * Plays a minigame in a sandbox world, where the tests act as the game by dispatching message
 * events in its name. They check what the world has stored, what was posted to the game's frame,
 * and which page follows the game.
 */
import { act, screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { resetActiveEditor, setActiveEditor } from '~/core/store/ui';
import { findActivity } from '../../../../sandbox/world/activities';
import { findRound } from '../../../../sandbox/world/rounds';
import { playRound } from '../../../../tests/playRound';
import { startWorld } from '../../../../tests/world';
import type { MinigameQuestion } from './minigameQuestions';

/**
 * The round that each test plays. Its first activity is the game.
 */
const MINIGAME = 2030203;

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

/** Waits for the game's frame, and returns a function that sends messages as the game. */
async function findGame() {
  // The returned function stays bound to this frame, so a test must call `findGame` again after
  // the game was removed and shown anew.
  const frame = await screen.findByTitle<HTMLIFrameElement>('Torra certa');
  return (message: string, param: unknown) =>
    window.dispatchEvent(
      new MessageEvent('message', {
        ...{ data: JSON.stringify({ message, param }), source: frame.contentWindow },
        origin: new URL(frame.src).origin,
      }),
    );
}

test('a state that a game saves while its answers are being sent is sent after them', async () => {
  const instance = world.sandbox.world.instances[0]!;
  const game = findActivity(instance, findRound(instance, MINIGAME).round.activities[0]!.activity_id);
  await playRound(world, MINIGAME);
  const tell = await findGame();

  // The delay keeps the first save under way while the second is requested, so the expected order
  // depends on the saves waiting for each other.
  world.sandbox.faults.add({ on: 'POST /api/*/answer/*', delay: 200 });
  for (const total_lives of [1, 2]) {
    tell('setQuestionAnswers', { 7000: { questionId: 700 }, total_lives });
    tell('saveAnswer', {});
  }
  // Answers without `total_lives` add nothing to the list.
  const lives = () =>
    (game.minigame_answers as { total_lives?: number }[]).flatMap(({ total_lives }) => total_lives ?? []);
  await waitFor(() => expect(lives()).toEqual([1, 2]));
});

test('a game gets its questions as they were last edited', async () => {
  const instance = world.sandbox.world.instances[0]!;
  const game = findActivity(instance, findRound(instance, MINIGAME).round.activities[0]!.activity_id);
  await playRound(world, MINIGAME);
  await findGame();
  // Opening the editor removes the game. `void` makes the callback return undefined, so `act` runs
  // it as a synchronous one.
  act(() => void world.store.dispatch(setActiveEditor('activity/edit')));
  const [question] = game.minigame_questions as MinigameQuestion[];
  // Changes the question while the editor is open, so only a new load after closing can bring the
  // new text.
  game.minigame_questions = [{ ...question, question: 'O que mudou?' }];
  act(() => void world.store.dispatch(resetActiveEditor()));

  const tell = await findGame();
  const page = screen.getByTitle<HTMLIFrameElement>('Torra certa').contentWindow!;
  // Must be in place before the game asks, so that the reply is recorded instead of being
  // delivered to the frame.
  const told = vi.spyOn(page, 'postMessage').mockImplementation(() => {});
  tell('requestParameters', {});
  const { param } = JSON.parse(told.mock.calls[0]?.[0]);
  expect(decodeURIComponent(param)).toContain('O que mudou?');
});

test('a learner who plays a game once more continues to the track after the last activity', async () => {
  const { router } = await playRound(world, MINIGAME);
  (await findGame())('setAnswer', { score: 100 });
  // The first play has to be finished before the learner leaves and returns to the same address.
  await screen.findByTestId('ActivityResult__Continue');
  const address = router.state.location.pathname;
  await act(() => router.navigate('/competition/203/track/20302'));
  await act(() => router.navigate(address));
  (await findGame())('setAnswer', { score: 100 });
  await screen.findByRole('heading', { name: 'Trilha' });
});
