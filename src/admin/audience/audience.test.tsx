/*
 * Drives the administration's screens as the user "marina" and checks what the sandbox then has
 * stored. A new world starts before each test; some tests change its records before they open a
 * screen. Saving is asynchronous, so the tests wait for the stored records to change before they
 * check details.
 */
import { screen, waitFor, within } from '@testing-library/react';
import type { UserEvent } from '@testing-library/user-event';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import * as sheets from '~/core/files/saveFile';
import { findTrack } from '../../../sandbox/world/tracks';
import { openAdministration } from '../../../tests/openAdministration';
import { startWorld } from '../../../tests/world';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

/**
 * Looks the company up on each call, because `beforeEach` replaces `world`.
 */
const company = () => world.sandbox.world.instances[0]!;

/**
 * Checks the question before it clicks, so that an unexpected dialog fails the test instead of
 * being confirmed. The button is sought inside the dialog, where a button of the same name on the
 * page behind cannot match.
 */
async function reply(user: UserEvent, answer: string, question: RegExp) {
  const dialog = await screen.findByRole('alertdialog');
  expect(dialog.textContent).toMatch(question);
  await user.click(within(dialog).getByRole('button', { name: answer }));
}

test('an administrator previews and saves an audience, and its people get the tracks', async () => {
  const saveFile = vi.spyOn(sheets, 'saveFile').mockReturnValue();
  const user = openAdministration(world, 'marina', '#/menu?editor=targetAudience/add');
  const name = await screen.findByRole('textbox', { name: /^Nome/ });
  await user.click(name);
  // The two spaces matter: the name of the exported file must have a single hyphen in their place,
  // while the stored name must keep both.
  await user.type(name, 'Vendas Sul  2024');
  await user.click(screen.getByRole('button', { name: 'nenhum filtro selecionado' }));

  const dialog = screen.getAllByRole('dialog').at(-1)!;
  const [include, exclude] = within(dialog).getAllByRole<HTMLButtonElement>('button', {
    name: 'Adicionar filtro',
  });
  // Nothing is included yet, and until then the second button, for exclusions, must be disabled.
  expect(exclude?.getAttribute('aria-disabled')).toBe('true');
  await user.click(include!);
  await user.selectOptions(await screen.findByRole('combobox', { name: 'Filtrar por' }), 'group');
  await user.click(await screen.findByRole('checkbox', { name: 'Cafeterias' }));
  await user.click(screen.getAllByTestId('Modal__BtnConfirm')[0]!);
  // The expected people come from the sandbox's own records. If five people were in "Cafeterias",
  // the tab's name would have to end in "público-alvo 5", with or without the space.
  const members = company().people.filter(({ groups }) =>
    groups.some(({ description }) => description === 'Cafeterias'),
  );
  await user.click(await screen.findByRole('tab', { name: new RegExp(`público-alvo ?${members.length}$`) }));
  await user.click(screen.getByRole('button', { name: 'Exportar' }));
  await waitFor(() => expect(saveFile.mock.lastCall?.[1]).toBe('vendas-sul-2024.xlsx'));

  await user.click(screen.getAllByTestId('Modal__BtnConfirm')[0]!);
  await user.click(await screen.findByRole('spinbutton', { name: 'Torra com intenção' }));
  await user.click(screen.getByTestId('Modal__BtnConfirm'));
  await waitFor(() => expect(company().target_audiences).toHaveLength(2));
  const audience = company().target_audiences.at(-1);
  expect(audience).toMatchObject({
    name: 'Vendas Sul  2024',
    criterion_target_audience: [{ entity_type_id: 'GR', target_audience_criteria_type_id: 'group' }],
    target_audience_track_profile: [{ competition_id: 201, track_id: 20102, profile_id: 1 }],
  });
  const learners = company().environments[0]!.members.filter(({ tracks }) => tracks);
  expect(learners.map(({ user_id }) => user_id).sort()).toEqual(members.map(({ user_id }) => user_id).sort());
  // `updated_by` must hold the id of the audience, which ties the learner's track to the audience
  // that gave it.
  const given = { track_id: 20102, game_profile_id: 1, updated_by: audience?.target_audience_id };
  expect(learners[0]?.tracks).toContainEqual(expect.objectContaining(given));
});

test('groups that an administrator cannot see stay in an audience', async () => {
  const [audience] = company().target_audiences;
  const [shops] = audience!.criterion_target_audience;
  // The group 999 is not among the options on screen. The dialog must still count it, so it shows
  // two chosen groups and reports one that the list lacks.
  const unseen = { ...shops!, entity_id: 999 };
  audience!.criterion_target_audience = [shops!, unseen];
  const user = openAdministration(world, 'marina', '#/menu?editor=targetAudience/edit&targetAudienceId=1');
  await user.click(await screen.findByRole('button', { name: /filtro\(s\) selecionado/ }));
  await user.click(await screen.findByRole('button', { name: /2 selecionado/ }));
  await screen.findByText(/Escolhidos que não aparecem nesta lista.*: 1/);
  await user.click(await screen.findByRole('checkbox', { name: 'Torrefação' }));
  // The dialogs are counted once, before the first click, and each gets one confirmation. With two
  // open dialogs, the loop clicks twice.
  for (let open = screen.getAllByRole('dialog').length; open > 0; open--)
    await user.click(screen.getAllByTestId('Modal__BtnConfirm')[0]!);
  await reply(user, 'Confirmar', /critérios/);
  // `Number` makes ids comparable whether they are stored as text or as numbers.
  const ids = () =>
    company().target_audiences[0]!.criterion_target_audience.map(({ entity_id }) => Number(entity_id));
  await waitFor(() => expect(ids().toSorted()).toEqual([11, 12, 999]));
});

test('an audience asks before its people lose tracks, and only then', async () => {
  const [audience] = company().target_audiences;
  const { track_id } = audience!.target_audience_track_profile[0]!;
  const title = findTrack(company(), String(track_id)).record.description;
  const user = openAdministration(world, 'marina', '#/menu');
  // Waits until the dialog of an earlier save has gone, since its button would distort the count
  // of two below. Those two belong to the form and the filter's dialog; after one is confirmed,
  // `getByTestId` finds the single button that is left.
  const open = async () => {
    await waitFor(() => expect(screen.queryByTestId('Modal__BtnConfirm')).toBeNull());
    window.location.hash = '#/menu?editor=targetAudience/edit&targetAudienceId=1';
    await user.click(await screen.findByRole('button', { name: /filtro\(s\) selecionado/ }));
    await waitFor(() => expect(screen.getAllByTestId('Modal__BtnConfirm')).toHaveLength(2));
    await user.click(screen.getAllByTestId('Modal__BtnConfirm')[0]!);
  };
  await open();
  // Only the name changes here. No question is answered, so the new name can be stored only if the
  // form saves without asking.
  await user.type(screen.getByRole('textbox', { name: /^Nome/ }), '!');
  await user.click(screen.getByTestId('Modal__BtnConfirm'));
  await waitFor(() => expect(company().target_audiences[0]!.name).toMatch(/!$/));

  await open();
  // One step to the left takes the only track out of the audience, so the question must count 1
  // and the stored list must end up empty.
  (await screen.findByRole('spinbutton', { name: title })).focus();
  await user.keyboard('{ArrowLeft}');
  await user.click(screen.getByTestId('Modal__BtnConfirm'));
  await reply(user, 'Confirmar', /Trilhas que saem deste público-alvo: 1/);
  await waitFor(() => expect(company().target_audiences[0]!.target_audience_track_profile).toEqual([]));
});

test('when one of several audiences cannot be deleted, the list shows which are left', async () => {
  const [first] = company().target_audiences;
  company().target_audiences = [1, 2].map((id) => ({
    ...first!,
    target_audience_id: id,
    name: `Audience ${id}`,
  }));
  const user = openAdministration(world, 'marina', '#/menu?editor=targetAudience/all');
  await user.click(await screen.findByRole('checkbox', { name: 'Selecionar todos' }));
  await user.click(screen.getByTestId('TargetAudienceList__BtnDelete'));
  // The fault applies once, so one of the two deletions fails and the other succeeds.
  world.sandbox.faults.add({ on: 'DELETE /api/*/targetAudience', status: 500, times: 1 });
  await user.click(
    within(await screen.findByRole('alertdialog'))
      .getAllByRole('button')
      .at(-1)!,
  );
  // Two rows are the heading and the one audience that is left.
  await waitFor(() => expect(screen.getAllByRole('row')).toHaveLength(2));
  expect(company().target_audiences).toHaveLength(1);
});
