/*
 * Plays a round in a simulated world and checks the two things a learner does with an outside
 * provider's course: confirming progress and opening it. The first test steers the provider's
 * replies through faults and stored progress, then reads the resulting notices. Each test gets a
 * new world, which is closed afterwards.
 */
import { screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { loadUser } from '~/core/user/user';
import { playRound } from '../../../../tests/playRound';
import { startWorld } from '../../../../tests/world';

const ROUND = 2020304;
const COURSE = '811';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

const notices = () => world.store.getState().ui.notifications.map(({ message }) => message);

test('Confirm shows the learner’s progress until the provider reports the whole course', async () => {
  const { user } = await playRound(world, ROUND);
  await world.store.dispatch(loadUser('aurora', 101));
  const instance = world.sandbox.world.instances[0]!;
  const email = instance.people.find(({ user_id }) => user_id === 101)!.email!;
  const reached = (progress_percentage: number) => ({ email, course_id: COURSE, progress_percentage });
  async function confirm() {
    await user.click(await screen.findByRole('button', { name: 'Confirmar' }));
    // The spinner goes once the question has settled, so the notices can be read after this.
    await waitFor(() => expect(document.querySelector('.Spinner')).toBeNull());
  }

  await screen.findByRole('link', { name: /Fotografia/ });
  const none = { status: 200, body: { result: null } };
  world.sandbox.faults.add({ on: 'GET /api/*/getUserConclusion', ...none });
  world.sandbox.faults.add({ on: 'GET /api/*/getUserProgressPercentage', ...none });
  await confirm();
  expect(notices()).toEqual([expect.stringContaining('Não encontramos seu progresso')]);

  // The 100 percent belongs to course 7 and must not count for course 811. The learner's own entry
  // says 60, which is too little even on the list of conclusions.
  const partly = { result: [{ ...reached(100), course_id: '7' }, reached(60)] };
  world.sandbox.faults.add({ on: 'GET /api/*/getUserConclusion', status: 200, body: partly });
  await confirm();
  expect(notices().at(-1)).toContain('ainda não concluiu');

  // The heading is looked for before each press, so the second pass shows that 40 percent did not
  // complete the module.
  for (const percentage of [40, 100]) {
    expect(screen.queryByText('Módulo concluído!')).toBeNull();
    instance.course_progress = [reached(percentage)];
    await confirm();
  }
  await screen.findByText('Módulo concluído!');
});

test('the course opens with the learner signed in', async () => {
  const location = { replace: vi.fn() };
  // The window is opened before its address is known and sent there later, so location.replace is
  // all it needs here.
  const openWindow = vi.spyOn(window, 'open').mockReturnValue({ location } as unknown as Window);
  const { user } = await playRound(world, ROUND);
  await user.click(await screen.findByRole('link', { name: /Fotografia/ }));
  await waitFor(() => expect(location.replace).toHaveBeenCalled());
  const page = await fetch(location.replace.mock.calls[0]![0] as string);
  expect(await page.text()).toContain('Ana Ribeiro');
  openWindow.mockRestore();
});
