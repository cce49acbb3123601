/*
 * Drives the exemption list as an administrator would and then reads the sandbox's own records, so
 * each test checks what was stored as well as what the screen says. `findModules` has to run
 * first, since it brings up the person's modules, on which `row` and `dates` rely. Both tests
 * change the world between that search and the save, which is where `postUserDismissalsV2` has to
 * load the list again and compare user ids.
 */
import { fireEvent, screen, waitFor, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { findByLogin } from '../../../sandbox/world/people';
import { openAdministration } from '../../../tests/openAdministration';
import { startWorld } from '../../../tests/world';

const ANA = 101;
const COUNTER = 202;

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

/**
 * Looked up at each call, because `world` is replaced before every test.
 */
const instance = () => world.sandbox.world.instances[0]!;
/**
 * Builds new arrays at each call, so a result kept in `before` doesn't change when exemptions are
 * added later.
 */
const exemptionsOf = (userId: number) =>
  instance()
    .exemptions.filter(({ user_id }) => user_id === userId)
    .map(({ round_id, start_date, end_date }) => [round_id, start_date, end_date]);

async function findModules(login: string) {
  const user = openAdministration(world, 'marina', '#/menu?editor=exemptionList/all');
  const environment = await screen.findByRole('combobox', { name: 'Ambiente' });
  await within(environment).findByRole('option', { name: 'Atendimento que acolhe' });
  await user.selectOptions(environment, 'Atendimento que acolhe');
  await user.type(screen.getByRole('textbox', { name: 'Login do usuário' }), `${login}{Enter}`);
  await screen.findByRole('heading', { name: `Módulos de ${login}` });
  return user;
}

/**
 * The name serves as a pattern that may match part of a row's text; `getByRole` throws when no row
 * or more than one fits.
 */
const row = (name: string) => screen.getByRole('row', { name: new RegExp(name) });
const dates = (name: string) =>
  [...row(name).querySelectorAll<HTMLInputElement>('input[type="datetime-local"]')] as [
    HTMLInputElement,
    HTMLInputElement,
  ];

test('a period needs both dates, and is saved for the person whose modules are shown', async () => {
  const user = await findModules('ana');
  const [first, second] = instance().environments.find(({ record }) => record.competition_id === COUNTER)!
    .tracks[0]!.rounds;
  const { name } = first!;
  await user.click(within(row(name)).getByRole('checkbox'));
  const [start, end] = dates(name);
  fireEvent.change(start, { target: { value: '2027-03-01T08:30' } });
  // Taken after the start is entered but before the save, so the comparison shows that a period
  // with one date, which `faultOf` rejects, stores nothing.
  const before = exemptionsOf(ANA);
  await user.click(screen.getByRole('button', { name: 'Salvar' }));
  await screen.findByText(`Nada foi salvo. Confira as datas de: ${name}`);
  expect(exemptionsOf(ANA)).toEqual(before);

  fireEvent.change(end, { target: { value: '2027-03-02T18:00' } });
  await user.clear(screen.getByRole('textbox', { name: 'Login do usuário' }));
  await user.type(screen.getByRole('textbox', { name: 'Login do usuário' }), 'davi');
  // Meanwhile, another administrator exempts Ana from a further module.
  const other = {
    round_exemption_id: 99,
    round_id: second!.round_id,
    user_id: ANA,
    start_date: '',
    end_date: '',
  };
  // Pushed after the modules were loaded, so the screen doesn't know of it. It survives only if
  // the save fetches the list again and sends the unchanged rows too, as the service replaces the
  // whole list.
  instance().exemptions.push(other);
  await user.click(screen.getByRole('button', { name: 'Salvar' }));
  // Two more than before: the other administrator's exemption and the one entered here. The login
  // box says "davi" by now, but was not submitted, so the count is still Ana's.
  await waitFor(() => expect(exemptionsOf(ANA)).toHaveLength(before.length + 2));
  expect(exemptionsOf(ANA)).toEqual(
    expect.arrayContaining([
      ...before,
      [second!.round_id, '', ''],
      [first!.round_id, '01/03/2027 08:30', '02/03/2027 18:00'],
    ]),
  );
});

test('exemptions aren’t saved for another person who has got the login meanwhile', async () => {
  const user = await findModules('ana');
  const [ana, emily] = ['ana', 'emily'].map((login) => findByLogin(instance(), login)!);
  const [first] = instance().environments.find(({ record }) => record.competition_id === COUNTER)!.tracks[0]!
    .rounds;
  const before = instance().exemptions;
  // From here on a search for "ana" finds Emily's rows. None has Ana's id as `UsuarioID`, so
  // `postUserDismissalsV2` ends in `refuseGone` before it posts.
  ana!.login = 'ana.ribeiro';
  emily!.login = 'ana';
  await user.click(within(row(first!.name)).getByRole('checkbox'));
  await user.click(screen.getByRole('button', { name: 'Salvar' }));
  await waitFor(() => expect(world.store.getState().ui.notifications).toMatchObject([{ type: 'error' }]));
  expect(instance().exemptions).toEqual(before);
});
