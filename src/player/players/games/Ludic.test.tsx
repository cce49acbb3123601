import { screen, waitFor } from '@testing-library/react';
import { expect, test } from 'vitest';
import { findActivity } from '../../../../sandbox/world/activities';
import { findRound } from '../../../../sandbox/world/rounds';
import { playRound } from '../../../../tests/playRound';
import { startWorld } from '../../../../tests/world';

const MINIGAME = 2030203;

test('what a game saves while its last answers are being stored is stored after them', async () => {
  const world = await startWorld();
  const instance = world.sandbox.world.instances[0]!;
  const game = findActivity(instance, findRound(instance, MINIGAME).round.activities[0]!.activity_id);
  await playRound(world, MINIGAME);
  const frame = await screen.findByTitle<HTMLIFrameElement>('Torra certa');
  const tell = (message: string, param: unknown) =>
    window.dispatchEvent(
      new MessageEvent('message', {
        ...{ data: JSON.stringify({ message, param }), source: frame.contentWindow },
        origin: new URL(frame.src).origin,
      }),
    );

  world.sandbox.faults.add({ on: 'POST /api/*/answer/*', delay: 200 });
  for (const total_lives of [1, 2]) {
    tell('setQuestionAnswers', { 7000: { questionId: 700 }, total_lives });
    tell('saveAnswer', {});
  }
  const lives = () =>
    (game.minigame_answers as { total_lives?: number }[]).flatMap(({ total_lives }) => total_lives ?? []);
  await waitFor(() => expect(lives()).toEqual([1, 2]));
  await world.close();
});
