/*
 * Uses the form and the list of skills as an administrator would, by opening their addresses in
 * the whole administration. The results are checked in the sandbox's records, in the address or on
 * the screen. Each test has a world of its own, so skills that one adds or deletes don't affect
 * the others.
 */
import { screen, waitFor, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { openAdministration } from '../../../tests/openAdministration';
import { startWorld } from '../../../tests/world';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

/**
 * A function, so that each attempt inside `waitFor` reads the skills as they are by then.
 */
const skills = () => world.sandbox.world.instances[0]!.skills;
const confirm = (user: ReturnType<typeof openAdministration>) =>
  user.click(screen.getByTestId('Modal__BtnConfirm'));

test('changing a text keeps those in other languages', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=skill/edit&skillId=1');
  const name = await screen.findByRole('textbox', { name: /^Nome/ });
  await user.click(name);
  await user.clear(name);
  await user.type(name, 'Prova');
  await confirm(user);
  await waitFor(() =>
    expect(skills()[0]?.name_languages).toEqual([
      { language_id: 'pt-BR', text: 'Prova' },
      { language_id: 'en-US', text: 'Tasting' },
    ]),
  );
  // The editor was opened by its address, so saving closes it instead of going back.
  await waitFor(() => expect(window.location.hash).toBe('#/menu'));
});

test('a new skill has its start values', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=skill/add');
  await user.type(await screen.findByRole('textbox', { name: /^Nome/ }), 'Latte art');
  await user.type(screen.getByRole('textbox', { name: /^Descrição/ }), 'Desenha com leite.');
  await confirm(user);
  // The sandbox starts with five skills, so the new one is the sixth, at index 5.
  await waitFor(() => expect(skills()).toHaveLength(6));
  // The test fills in only the name and the description. These four values come from `start` in
  // the form.
  expect(skills()[5]).toMatchObject({ score: 1, skill_type_id: 'console', status: true, visible: true });
});

test('the list keeps its search after skills were deleted', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=skill/all&search=tr');
  const boxes = await screen.findAllByRole('checkbox');
  // The last box belongs to the last skill found, which is number 5 here, the one missing from the
  // records afterwards.
  await user.click(boxes.at(-1)!);
  await user.click(screen.getByTestId('SkillList__BtnDelete'));
  await user.click(within(await screen.findByRole('alertdialog')).getAllByRole('button')[1]!);
  await waitFor(() => expect(skills().map(({ skill_id }) => skill_id)).toEqual([1, 2, 3, 4]));
  // Four skills are left, yet the list reports none. That shows that it was loaded again with the
  // search `tr` and not without one.
  await screen.findByText(/Não encontramos habilidades/);
});

test('a skill that could not be loaded can be tried again', async () => {
  // The fault is used up by the first request, so the second attempt gets the skill.
  world.sandbox.faults.add({ on: 'GET /api/*/skills/1', status: 500 });
  const user = openAdministration(world, 'marina', '#/menu?editor=skill/edit&skillId=1');
  await user.click(await screen.findByRole('button', { name: 'Tentar de novo' }));
  expect(await screen.findByDisplayValue('Degustação')).toBeTruthy();
});
