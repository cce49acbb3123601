/*
 * Checks the two ways in which Confetti calls `onHideComplete` before its timer does: a move to
 * another module's path, and a click while the current round isn't done.
 */
import { act, fireEvent } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { setEntity } from '~/core/store/entities';
import { drawInApp } from '../../../tests/drawInApp';
import { Confetti } from './Confetti';

vi.mock('canvas-confetti', () => ({ default: { create: () => Object.assign(vi.fn(), { reset: vi.fn() }) } }));

test('confetti goes on falling in the track, and ends in the next module', async () => {
  const onHideComplete = vi.fn();
  const { go } = drawInApp(<Confetti onHideComplete={onHideComplete} />, '/competition/1/round/3/8');
  await go('/competition/1/track/2');
  expect(onHideComplete).not.toHaveBeenCalled();
  await go('/competition/1/round/4/0');
  expect(onHideComplete).toHaveBeenCalledOnce();
});

test('confetti ends when the learner continues within the module, and goes on when they leave it', () => {
  const onHideComplete = vi.fn();
  const { store } = drawInApp(<Confetti onHideComplete={onHideComplete} />, '/competition/1/round/3/8');
  const reach = (status: string) => {
    act(() => void store.dispatch(setEntity('competitionRoundAnswer', { ROOT: { ROUND: { status } } })));
    fireEvent.click(document.body);
  };
  // With the status "done", no click listener is attached. With "current", the same click ends the
  // confetti.
  reach('done');
  expect(onHideComplete).not.toHaveBeenCalled();
  reach('current');
  expect(onHideComplete).toHaveBeenCalledOnce();
});
