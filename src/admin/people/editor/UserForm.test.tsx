/*
 * Drives the editor for a person through its tabs against a sandbox service, then compares the
 * sandbox's people, accounts and environments with what should have been saved. Groups are kept on
 * the person, while tracks are kept on the members of an environment, so many tests check both.
 * Faults make chosen requests fail or lose their response. Changing the sandbox while the editor
 * is open plays the part of another administrator, so the order of opening, changing and
 * confirming is what these tests are about.
 */
import { screen, waitFor, within } from '@testing-library/react';
import type { UserEvent } from '@testing-library/user-event';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { openAdministration } from '../../../../tests/openAdministration';
import { startWorld } from '../../../../tests/world';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

const aurora = () => world.sandbox.world.instances[0]!;
/**
 * Errors add up in the store during a test, so their number tells how many have been reported so
 * far.
 */
const failures = () => world.store.getState().ui.notifications.filter(({ type }) => type === 'error');
const openTab = async (user: UserEvent, name: string) => user.click(await screen.findByRole('tab', { name }));
const confirm = (user: UserEvent) => user.click(screen.getByTestId('Modal__BtnConfirm'));
/**
 * The address names the open editor, as in `user/add` or `user/edit`, and loses that part once
 * saving has succeeded.
 */
const isClosed = () => waitFor(() => expect(window.location.hash).not.toContain('user/'));

test('a new person is created once though the further requests fail, and gets a track of their group', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=user/add');
  await user.type(await screen.findByLabelText(/^Nome/), 'Bia Prado');
  // The spaces around the login must not be saved: the person is looked up below as exactly `bia`.
  await user.type(screen.getByLabelText(/^Login/), ' bia ');
  await user.type(screen.getByLabelText(/^Senha/), 'Grao#2026');
  await openTab(user, 'Perfil');
  // Ticking the group makes the form load the tracks it offers, so the field for the track appears
  // only after a while.
  await user.click(await screen.findByRole('checkbox', { name: 'Torrefação' }));
  await user.click(await screen.findByRole('spinbutton', { name: 'Antes de ligar o torrador' }));

  // The first Confirm leads to a required field in another tab.
  await confirm(user);
  await user.selectOptions(await screen.findByRole('combobox', { name: /Café preferido/ }), 'Coado');

  // The service creates the person, but its response is lost, and the list in which the editor looks for the
  // person can't be read.
  const { faults } = world.sandbox;
  // Faults for the same request are used up in the order they were added. This one has no failure
  // to cause, so one reading of the list passes and the next meets the 503.
  faults.add({ on: 'GET /api/*/users' });
  faults.add({ on: 'GET /api/*/users', status: 503 });
  faults.add({ on: 'POST /api/*/users/one', lose: true });
  await confirm(user);
  await waitFor(() => expect(failures()).toHaveLength(1));
  // The second attempt gets past the creation and fails at the tracks. The third must then save
  // only what is still missing, without creating the person again.
  faults.add({ on: 'PUT /api/*/users/*/tracks', status: 500 });
  await confirm(user);
  await waitFor(() => expect(failures()).toHaveLength(2));
  // After two failures the editor is still open, with the values that were entered.
  expect(window.location.hash).toContain('user/add');
  await confirm(user);
  await isClosed();

  // All matches are collected, not just the first, because `toMatchObject` also compares the
  // length of arrays: a second Bia would make the test fail.
  const found = aurora().people.filter(({ login }) => login === 'bia');
  expect(found).toMatchObject([{ name: 'Bia Prado', groups: [{ group_id: 11 }], profile_adm_id: 0 }]);
  // Looks through all the environments, so a membership in one that the group does not offer would
  // be noticed as well.
  const places = aurora().environments.flatMap(({ members }) =>
    members.filter(({ user_id }) => user_id === found[0]?.user_id),
  );
  expect(places).toMatchObject([{ tracks: [{ track_id: 20301, game_profile_id: 1, updated_by: 102 }] }]);
  expect(world.sandbox.signIn('aurora', 'bia')).toBeTruthy();
});

test('a new person needs a group that has tracks, and the form says so', async () => {
  const { groups } = aurora();
  // The copy gets an id of its own, 77, for which the sandbox has no tracks.
  groups.push({ ...groups[0]!, group_id: 77, parent_group_id: 10, name: 'Padaria', is_default: false });
  const user = openAdministration(world, 'marina', '#/menu?editor=user/add');
  await user.type(await screen.findByLabelText(/^Nome/), 'Bia Prado');
  await user.type(screen.getByLabelText(/^Login/), 'bia');
  await user.type(screen.getByLabelText(/^Senha/), 'Grao#2026');
  await openTab(user, 'Campos adicionais');
  await user.selectOptions(await screen.findByRole('combobox', { name: /Café preferido/ }), 'Coado');
  await confirm(user);
  // Without any group the form is not sent, and Confirm leads to the tab where one has to be
  // chosen.
  await screen.findByRole('tab', { name: 'Perfil', selected: true });
  await user.click(await screen.findByRole('checkbox', { name: 'Padaria' }));
  await screen.findByText(/ainda não têm trilhas/);
  await confirm(user);
  // A group without tracks is not enough either: the form shows an alert and stays open.
  await screen.findByRole('alert');
  expect(window.location.hash).toContain('user/add');

  await user.click(screen.getByRole('checkbox', { name: 'Torrefação' }));
  // One group with tracks among those ticked is enough for the message to disappear.
  await waitFor(() => expect(screen.queryByText(/ainda não têm trilhas/)).toBeNull());
  await confirm(user);
  // The form is valid now, but no track has been chosen in it, so saving needs a confirmation.
  const question = await screen.findByRole('alertdialog');
  expect(question.textContent).toContain('Esta pessoa não participa de nenhuma trilha');
  await user.click(within(question).getByRole('button', { name: 'Confirmar' }));
  await isClosed();
});

// The second value is the group that is ticked besides approving, or `undefined` if the approval
// is the only change.
test.each([
  ['alone gets its groups’ training without a question', undefined],
  ['together with another group, but without a track, asks first', 'Cafeterias'],
])('a sign-up that is approved %s', async (_, group) => {
  // Turns Davi into someone who has signed up and waits for approval: inactive, with an account
  // that is marked as waiting.
  const davi = aurora().people.find(({ user_id }) => user_id === 103)!;
  davi.status = false;
  aurora().accounts.find(({ user_id }) => user_id === 103)!.awaits_approval = true;
  // With all memberships removed, any member found at the end was added by the approval.
  for (const environment of aurora().environments) environment.members = [];
  const user = openAdministration(world, 'marina', '#/menu?editor=user/edit&userId=103');
  await openTab(user, 'Avançado');
  await user.click(await screen.findByRole('radio', { name: 'Ativo' }));
  if (group) {
    // Another gender has a question of its own.
    await user.click(screen.getByRole('radio', { name: 'Feminino' }));
    await openTab(user, 'Perfil');
    await user.click(await screen.findByRole('checkbox', { name: group }));
  }
  await confirm(user);
  if (group) {
    // Two changes call for a question here, yet a single confirmation must be enough to close the
    // editor.
    const question = await screen.findByRole('alertdialog');
    expect(question.textContent).toContain('Esta pessoa não participa de nenhuma trilha');
    await user.click(within(question).getByRole('button', { name: 'Confirmar' }));
  }
  await isClosed();
  // Approval alone puts the person into environments, so the second value is true. With a further
  // group and no chosen track, nobody is added and it is false.
  expect([davi.status, aurora().environments.some(({ members }) => members.length > 0)]).toEqual([
    true,
    !group,
  ]);
});

test('a person keeps their tracks if the tracks of their groups can’t be loaded', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=user/edit&userId=101');
  // A deep copy is needed, since the sandbox may change its member objects in place and the
  // comparison would then be between an object and itself.
  const before = structuredClone(aurora().environments.map(({ members }) => members));
  await openTab(user, 'Perfil');
  // Both requests must fail: the first when the group is ticked, the second when Confirm loads the tracks
  // again.
  world.sandbox.faults.add({ on: 'POST /api/*/groups/tracks', status: 500, times: 2 });
  await user.click(await screen.findByRole('checkbox', { name: 'Torrefação' }));
  await screen.findByRole('button', { name: 'Tentar de novo' });
  await confirm(user);
  // One error comes from ticking the group and another from Confirm, so more than one shows that
  // saving was attempted and given up.
  await waitFor(() => expect(failures().length).toBeGreaterThan(1));
  expect(aurora().environments.map(({ members }) => members)).toEqual(before);

  // Both failures are used up by now, so trying again loads the tracks and their fields appear.
  await user.click(await screen.findByRole('button', { name: 'Tentar de novo' }));
  await screen.findByRole('spinbutton', { name: 'Antes de ligar o torrador' });

  // Without a ticked group there are no tracks to load, so the error message about them must disappear.
  world.sandbox.faults.add({ on: 'POST /api/*/groups/tracks', status: 500 });
  // Unticking this group leaves Cafeterias ticked, so tracks are requested again and that request
  // fails.
  await user.click(screen.getByRole('checkbox', { name: 'Torrefação' }));
  await screen.findByRole('button', { name: 'Tentar de novo' });
  await user.click(screen.getByRole('checkbox', { name: 'Cafeterias' }));
  await waitFor(() => expect(screen.queryByRole('button', { name: 'Tentar de novo' })).toBeNull());
});

test('a person keeps the tracks that another administrator has given them meanwhile', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=user/edit&userId=103');
  await openTab(user, 'Perfil');
  await user.click(await screen.findByRole('checkbox', { name: 'Café Aurora' }));
  const [davi] = aurora().people.filter(({ login }) => login === 'davi');
  // From here on the sandbox is ahead of the form: the other administrator adds group 12 and a
  // track that it offers, after the editor has loaded Davi.
  davi!.groups.push({ group_id: 12, description: 'Cafeterias' });
  const service = aurora().environments.find(({ record }) => record.competition_id === 202)!;
  const own = { last_update_origin: 1, last_update_date: '', updated_by: 102 } as const;
  const given = { ...own, track_id: 20201, game_profile_id: 2 } as const;
  service.members.push({ ...aurora().environments[0]!.members[0]!, user_id: 103, tracks: [given] });

  await confirm(user);
  await isClosed();
  // Group 11 was there before, 10 comes from this form and 12 from the other administrator.
  // Sending the form's own list unchanged would have dropped 12. The ids are sorted because their
  // order does not matter.
  expect(davi!.groups.map(({ group_id }) => group_id).toSorted()).toEqual([10, 11, 12]);
  expect(service.members.find(({ user_id }) => user_id === 103)?.tracks).toMatchObject([given]);
});

test('a further group takes no tracks from a person, and a group that was unticked again adds none', async () => {
  // Davi's membership in the environment with this id, or `undefined` if he has none.
  const davi = (id: number) =>
    aurora()
      .environments.find(({ record }) => record.competition_id === id)!
      .members.find(({ user_id }) => user_id === 103);
  // Makes Davi a member of environment 213 before the editor opens; adding a group must leave this
  // membership alone.
  const recipes = aurora().environments.find(({ record }) => record.competition_id === 213)!;
  recipes.members.push({ ...aurora().environments[0]!.members[0]!, user_id: 103 });
  const user = openAdministration(world, 'marina', '#/menu?editor=user/edit&userId=103');
  await openTab(user, 'Perfil');
  // Cafeterias is ticked, one of its tracks is chosen, and the group is unticked again. The choice
  // must go with it, so environment 202 may not gain Davi as a member.
  await user.click(await screen.findByRole('checkbox', { name: 'Cafeterias' }));
  await user.click(await screen.findByRole('spinbutton', { name: 'Primeiros cinco minutos' }));
  await user.click(screen.getByRole('checkbox', { name: 'Cafeterias' }));
  // Leaves a real change in the form, so that Confirm has something to save.
  await user.click(screen.getByRole('checkbox', { name: 'Café Aurora' }));
  await confirm(user);
  await isClosed();
  // The membership in 213 has survived, and none was added in 202.
  expect([Boolean(davi(213)), Boolean(davi(202))]).toEqual([true, false]);
});

test('a person who leaves a group loses only the tracks that this group offered', async () => {
  const [davi] = aurora().people.filter(({ login }) => login === 'davi');
  davi!.groups.push({ group_id: 12, description: 'Cafeterias' });
  const own = { last_update_origin: 1, last_update_date: '', updated_by: 102, game_profile_id: 2 } as const;
  // Davi is about to leave Cafeterias, which offers track 20201, so he loses that track. He keeps 21301,
  // which none of his groups offers.
  for (const [environment, track_id] of [
    [202, 20201],
    [213, 21301],
  ])
    aurora()
      .environments.find(({ record }) => record.competition_id === environment)!
      .members.push({
        ...aurora().environments[0]!.members[0]!,
        user_id: 103,
        tracks: [{ ...own, track_id: track_id! }],
      });
  // Davi's tracks across all environments. A member may have no list of tracks, which counts as an
  // empty one.
  const tracks = () =>
    aurora().environments.flatMap(({ members }) =>
      members.filter(({ user_id }) => user_id === 103).flatMap((member) => member.tracks ?? []),
    );

  const user = openAdministration(world, 'marina', '#/menu?editor=user/edit&userId=103');
  await openTab(user, 'Perfil');
  // Loading the groups' tracks fails both when the group is unticked and during Confirm, so the
  // form can't learn which tracks Cafeterias offers.
  world.sandbox.faults.add({ on: 'POST /api/*/groups/tracks', status: 500, times: 4 });
  await user.click(await screen.findByRole('checkbox', { name: 'Cafeterias' }));
  await confirm(user);
  await waitFor(() => expect(failures().length).toBeGreaterThan(0));
  // As long as that is unknown nothing may be taken away, so the track of the group he is leaving
  // is still there.
  expect(tracks().map(({ track_id }) => track_id)).toContain(20201);

  // Removes what is left of the four failures, so that the next Confirm can load the tracks.
  world.sandbox.faults.clear();
  await confirm(user);
  await isClosed();
  // Now the offer of the group is known: 20201 belongs to it and goes, while 21301 does not and
  // stays.
  const kept = tracks().map(({ track_id }) => track_id);
  expect([kept.includes(21301), kept.includes(20201)]).toEqual([true, false]);
});

test('a new password whose response was lost counts as changed, and everything else is saved', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=user/edit&userId=103');
  await user.type(await screen.findByLabelText(/^Senha/), 'Grao#2026');
  const email = screen.getByLabelText(/^E-mail/);
  await user.click(email);
  await user.clear(email);
  // The address is typed with a no-break space in front and a zero-width space behind; neither may
  // reach the saved record.
  await user.type(email, '\u00a0davi@casa.example\u200b');
  // The service carries out this change, but the form never gets the response and can't tell from
  // it whether the password was saved.
  world.sandbox.faults.add({ on: 'PUT /api/*/users/one/103', lose: true });
  // Two readings of the record pass without delay and the one after them fails, so the first
  // Confirm ends with an error.
  world.sandbox.faults.add({ on: 'GET /api/*/users/103', delay: 0, times: 2 });
  world.sandbox.faults.add({ on: 'GET /api/*/users/103', status: 500 });
  await confirm(user);
  await waitFor(() => expect(failures()).toHaveLength(1));
  // A further change after the failure: the second Confirm must save it along with the rest,
  // although the password is already the new one.
  await user.type(screen.getByLabelText(/^Nome/), ' Lima');
  await confirm(user);
  await isClosed();
  const davi = aurora().people.find(({ user_id }) => user_id === 103);
  expect(davi).toMatchObject({ name: 'Davi Moreira Lima', email: 'davi@casa.example' });
  expect(aurora().accounts.find(({ user_id }) => user_id === 103)?.password).toBe('Grao#2026');
});

test('changing a person’s gender deletes their avatar, after a question', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=user/edit&userId=101');
  const ana = aurora().people.find(({ login }) => login === 'ana')!;
  // Remembered before anything is changed, to show later that a declined question leaves the
  // avatar as it was.
  const { thumb } = ana;
  await openTab(user, 'Avançado');
  await user.click(await screen.findByRole('radio', { name: 'Masculino' }));
  await openTab(user, 'Básico');
  await user.click(screen.getByLabelText(/^Nome/));
  // An empty name makes the form invalid. Confirm must then stop at that field and not yet ask
  // about the avatar.
  await user.clear(screen.getByLabelText(/^Nome/));
  await confirm(user);
  expect(screen.queryByRole('alertdialog')).toBeNull();

  await user.type(screen.getByLabelText(/^Nome/), 'Ariel');
  // Presses Confirm and then the button at this place in the question: 0 declines and 1 agrees, as
  // the expectations below show.
  const answer = async (place: number) => {
    await confirm(user);
    await user.click(within(await screen.findByRole('alertdialog')).getAllByRole('button')[place]!);
  };
  await answer(0);
  // After declining nothing has been saved, and the editor is still open for the second answer.
  expect([ana.gender, ana.thumb]).toEqual(['F', thumb]);
  await answer(1);
  await isClosed();
  // After agreeing, the name and the gender are saved together and the avatar is emptied.
  expect([ana.name, ana.gender, ana.thumb]).toEqual(['Ariel', 'M', '']);
});

test('administrators can give themselves rights, but not take away their own access', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=user/edit&userId=102');
  await openTab(user, 'Avançado');
  // Person 102 is Marina herself, so these are the fields with which she could lock herself out.
  const own = [
    await screen.findByRole('radio', { name: 'Inativo' }),
    screen.getByRole('combobox', { name: /^Administrador/ }),
    screen.getByRole('checkbox', { name: /^Administração/ }),
    screen.getByRole('checkbox', { name: /^Acesso bloqueado/ }),
  ];
  // `:disabled` also matches a field that is disabled through a surrounding fieldset, which the
  // field's own `disabled` property would not tell.
  expect(own.map((field) => field.matches(':disabled'))).toEqual([true, true, true, true]);
  await user.click(screen.getByRole('checkbox', { name: 'Aparência' }));
  await confirm(user);
  await isClosed();
  // Ticking the right has added profile 3 to the profile 1 that she already had.
  expect(aurora().accounts.find(({ user_id }) => user_id === 102)?.admin_profile_ids).toEqual([1, 3]);
});

test('a new administrator starts with the profiles of the one who creates them, a new learner with none', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=user/add');
  // Fills in the whole form for one person and returns the administrator profiles that their
  // account ends up with. It expects an empty form for a new person to be open or opening.
  const create = async (login: string, isAdministrator: string) => {
    await user.type(await screen.findByLabelText(/^Nome/), login);
    await user.type(screen.getByLabelText(/^Login/), login);
    await openTab(user, 'Avançado');
    await user.selectOptions(screen.getByRole('combobox', { name: /^Administrador/ }), isAdministrator);
    await openTab(user, 'Perfil');
    await user.click(await screen.findByRole('checkbox', { name: 'Torrefação' }));
    // A learner without a track would lead to a question.
    const track = await screen.findByRole('spinbutton', { name: 'Antes de ligar o torrador' });
    if (isAdministrator === '0') await user.click(track);
    await openTab(user, 'Campos adicionais');
    await user.selectOptions(await screen.findByRole('combobox', { name: /Café preferido/ }), 'Coado');
    await confirm(user);
    await isClosed();
    const { user_id } = aurora().people.find((person) => person.login === login)!;
    return aurora().accounts.find((account) => account.user_id === user_id)?.admin_profile_ids;
  };
  // Marina has profile 1, and the administrator she creates starts with the same.
  expect(await create('bia', '1')).toEqual([1]);
  // The editor has closed after the first person, so it must be opened again for the second.
  window.location.hash = '#/menu?editor=user/add';
  expect(await create('caue', '0')).toEqual([]);
});

test('a person deleted meanwhile is reported as gone', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=user/edit&userId=101');
  await user.type(await screen.findByLabelText(/^Nome/), ' Lima');
  // Davi's colleague 101 disappears from the service while the form with her data is still open,
  // so only saving can notice it.
  aurora().people = aurora().people.filter(({ user_id }) => user_id !== 101);
  await confirm(user);
  await screen.findByText('Este registro não existe mais');
});

// Both cases put this form in conflict with the other administrator over group 11 and its track
// 20301, and expect the other's version. If the group is removed here while the track is given
// there, groups 11 and 12 and the track remain. If the group is removed there while the track is
// chosen here, only group 12 remains and no track.
test.each([
  { taken: 'here', groups: [11, 12], tracks: [20301] },
  { taken: 'there', groups: [12], tracks: [] },
])(
  'if a group is taken away $taken while another administrator changes its tracks, that administrator’s version can be kept',
  async ({ taken, ...others }) => {
    const [davi] = aurora().people.filter(({ login }) => login === 'davi');
    const roasting = aurora().environments.find(({ record }) => record.competition_id === 203)!;
    // A second group besides 11, so that Davi still has one after 11 is taken away.
    davi!.groups.push({ group_id: 12, description: 'Cafeterias' });
    const user = openAdministration(world, 'marina', '#/menu?editor=user/edit&userId=103');
    await openTab(user, 'Perfil');
    // In both branches one half of the conflict is made in the form and the other directly in the
    // sandbox, after the editor has loaded Davi.
    if (taken === 'here') {
      await user.click(await screen.findByRole('checkbox', { name: 'Torrefação' }));
      const change = { last_update_origin: 1, last_update_date: '', updated_by: 102 };
      const tracks = [{ ...change, track_id: 20301, game_profile_id: 3 as const }];
      roasting.members.push({ ...aurora().environments[0]!.members[0]!, user_id: 103, tracks });
    } else {
      await user.click(await screen.findByRole('spinbutton', { name: 'Antes de ligar o torrador' }));
      davi!.groups = davi!.groups.filter(({ group_id }) => group_id !== 11);
    }

    await confirm(user);
    // Confirm doesn't overwrite the other change but asks whose version to keep.
    await user.click(await screen.findByRole('button', { name: 'Usar a da outra pessoa' }));
    await isClosed();
    // In the second case Davi may have no membership in this environment, which counts as no
    // tracks.
    const member = roasting.members.find(({ user_id }) => user_id === 103);
    expect({
      groups: davi!.groups.map(({ group_id }) => group_id),
      tracks: (member?.tracks ?? []).map(({ track_id }) => track_id),
    }).toEqual(others);
  },
);
