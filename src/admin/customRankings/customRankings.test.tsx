/*
 * Checks how rankings are converted, created and deleted. The first test calls the two conversion
 * functions directly. The others operate the rendered administration as a user would, and then
 * compare what the sandbox has stored. A new world before each test keeps their changes apart.
 */
import { screen, waitFor, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { openAdministration } from '../../../tests/openAdministration';
import { startWorld } from '../../../tests/world';
import { type CustomRankingRecord, readCustomRanking, sanitizeCustomRanking } from './customRankings';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

/**
 * A function, because `world` is assigned just before each test, and the stored list has to be
 * read anew after each action.
 */
const rankings = () => world.sandbox.world.instances[0]!.custom_group_rankings;

test.each([
  ['hidden', { hide_name_of_participants_in_ranking: false }, -1],
  ['of all', { show_name_in_ranking_above_score__criteria: 'todos' as const }, -2],
  ['from no points up', { show_name_in_ranking_above_score__lowerThan: 0 }, -2],
  ['from some points up', { show_name_in_ranking_above_score__lowerThan: 150 }, 150],
])('a ranking with names %s is stored, and opens the same again', (_, changed, kept) => {
  const stored = { show_name_in_ranking_above_score: 80, hide_name_of_participants_in_ranking: true };
  // The missing type and the null order make `readCustomRanking` use its defaults, "group" and 1.
  const opened = readCustomRanking({ ...stored, order: null } as unknown as CustomRankingRecord);
  expect(opened).toMatchObject({ ranking_type: 'group', order: 1 });
  const sent = sanitizeCustomRanking({ ...opened, ...changed });
  expect(sent.show_name_in_ranking_above_score).toBe(kept);
  const again = readCustomRanking(sent as CustomRankingRecord);
  expect(sanitizeCustomRanking(again).show_name_in_ranking_above_score).toBe(kept);
});

test('a ranking of groups needs groups and modules, and another environment empties both', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=customGroupRanking/add');
  const confirm = () => user.click(screen.getByTestId('Modal__BtnConfirm'));
  const choose = async (dimension: string, name: string) => {
    await user.click(await screen.findByRole('button', { name: 'Adicionar filtro' }));
    const dialog = await screen.findByRole('dialog', { name: 'Adicionar filtro' });
    await user.selectOptions(await within(dialog).findByRole('combobox', { name: 'Filtrar por' }), dimension);
    await user.click(await within(dialog).findByRole('checkbox', { name: new RegExp(name) }));
    await user.click(within(dialog).getByTestId('Modal__BtnConfirm'));
  };
  await user.type(await screen.findByRole('textbox', { name: 'Nome do ranking' }), 'Duas lojas');
  const environment = screen.getByRole('combobox', { name: 'Ambiente' });
  // The environments arrive after the form is shown, and selecting an option that is not there yet
  // would fail.
  await within(environment).findByRole('option', { name: 'Do grão à xícara' });
  await user.selectOptions(environment, 'Do grão à xícara');
  await confirm();
  // Groups, tracks and modules are all missing here, but `missingIn` reports the groups first.
  await screen.findByText('Selecione pelo menos um grupo.');
  await choose('Grupo', 'Cafeterias');
  await choose('Trilha', 'Torra com intenção');
  await user.selectOptions(environment, 'Atendimento que acolhe');
  await confirm();
  // This message proves two things: the change of environment has removed the track, and the group
  // is still chosen, or the message about groups would have returned.
  await screen.findByText('Selecione pelo menos uma trilha ou um módulo.');
  await choose('Trilha', 'Primeiros cinco minutos');
  await confirm();
  // The world starts with three rankings, so a fourth also shows that the two rejected attempts
  // stored nothing.
  await waitFor(() => expect(rankings()).toHaveLength(4));
  expect(rankings()[3]).toMatchObject({
    name: 'Duas lojas',
    competition_id: 202,
    group_ids: [{ group_id: 12 }],
    track_ids: [{ track_id: 20201 }],
    show_name_in_ranking_above_score: -1,
  });
});

test('deleting rankings switches off their newest stored versions', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=customGroupRanking/all');
  await user.click(await screen.findByRole('checkbox', { name: '2 Gente do balcão' }));
  // Renames the ranking behind the page's back, after the list was loaded. The deletion must keep
  // this name and not write back the one in the row.
  rankings()[1]!.name = 'Gente boa do balcão';
  await user.click(screen.getByTestId('CustomRankingList__BtnDelete'));
  await user.click(within(await screen.findByRole('alertdialog')).getAllByRole('button')[1]!);
  await waitFor(() => expect(screen.queryByText('Gente do balcão')).toBeNull());
  // A missing row could also mean an empty list, so wait until another ranking is there.
  await screen.findByText('Mestres da torra');
  expect(rankings().map(({ name, status }) => [name, status])).toEqual([
    ['Torrefação e cafeterias', true],
    ['Gente boa do balcão', false],
    ['Mestres da torra', true],
  ]);
});
