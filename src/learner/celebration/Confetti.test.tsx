import { expect, test, vi } from 'vitest';
import { drawInApp } from '../../../tests/drawInApp';
import { Confetti } from './Confetti';

vi.mock('canvas-confetti', () => ({ default: { create: () => Object.assign(vi.fn(), { reset: vi.fn() }) } }));

test('confetti goes along to the track, and not into the next module', async () => {
  const onHideComplete = vi.fn();
  const { go } = drawInApp(<Confetti onHideComplete={onHideComplete} />, '/competition/1/round/3/8');
  await go('/competition/1/track/2');
  expect(onHideComplete).not.toHaveBeenCalled();
  await go('/competition/1/round/4/0');
  expect(onHideComplete).toHaveBeenCalledOnce();
});
