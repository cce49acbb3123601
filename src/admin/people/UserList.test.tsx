/*
 * Runs the administration's list of people against a sandbox service that is started afresh for
 * each test. A test prepares the sandbox's people or its faults, opens the screen as one of the
 * administrators and acts through the page. It then checks what the page shows and, where
 * something may have been changed, the sandbox's own records. People are changed before
 * `openAdministration`, so that the first load already sees them.
 */
import { screen, waitFor, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openAdministration } from '../../../tests/openAdministration';
import { startWorld } from '../../../tests/world';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
// Local storage and the replaced `window.open` would outlive a test, so both are reset here along
// with the world.
afterEach(async () => {
  localStorage.clear();
  vi.restoreAllMocks();
  await world.close();
});

const company = () => world.sandbox.world.instances[0]!;
/**
 * The names in the table from top to bottom: the header row is dropped, and the name is in the
 * third cell. `getAllByRole` throws if there is no row at all, which inside `waitFor` just means
 * another try.
 */
const shown = () =>
  screen
    .getAllByRole('row')
    .slice(1)
    .map((row) => within(row).getAllByRole('cell')[2]?.textContent);
const find = (name: string) => company().people.find((person) => person.name === name)!;

test('the list of people is filtered by their properties, and shows the response to the newest request', async () => {
  // The list starts with a filter for active people, so Davi is hidden until that filter is
  // removed.
  find('Davi Moreira').status = false;
  const user = openAdministration(world, 'marina', '#/menu?editor=user/all');
  await screen.findByText('Ana Ribeiro');
  expect(screen.queryByText('Davi Moreira')).toBeNull();

  // The service responds to the first search only after the second one.
  const first = world.sandbox.faults.hold('POST /api/*/targetAudience/users');
  await user.click(screen.getByRole('button', { name: /^Remover Status/ }));
  await user.click(screen.getByRole('button', { name: 'Adicionar filtro' }));
  const dimension = await screen.findByRole('combobox', { name: 'Filtrar por' });
  await user.selectOptions(dimension, 'userStatus');
  await user.click(await screen.findByRole('checkbox', { name: /Inativo/ }));
  await user.click(screen.getAllByTestId('Modal__BtnConfirm')[0]!);
  await waitFor(() => expect(shown()).toEqual(['Davi Moreira']));
  await first.release();
  // The table is already right before the late response arrives, so a `waitFor` would pass at
  // once. The pause gives that response time to do harm if it is not ignored.
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(shown()).toEqual(['Davi Moreira']);
});

test('the list of people keeps its search after a deletion', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=user/all&search=ar');
  const row = (await screen.findByText('Bruno Tavares')).closest('tr')!;
  // Taken before the deletion, as this is what the table must show afterwards.
  const others = shown().filter((name) => name !== 'Bruno Tavares');
  // A key that is held down must delete one person only, although the focus moves on to the next person's
  // icon.
  within(row).getByRole('button', { name: 'Excluir usuário 109 Bruno Tavares' }).focus();
  // Sends 300 repeated keydown events for Enter before the key is released.
  await user.keyboard('{Enter>300/}');
  await waitFor(() => expect(shown()).toEqual(others));
  expect(screen.getByText(/^Movido para a lixeira/).textContent).toContain('Bruno Tavares');
  // The focus stays in the table.
  expect(screen.getAllByRole('row')).toContain(document.activeElement?.closest('tr'));
  // Even without Bruno the company has more people than the table shows, so the list above was
  // still narrowed by the search.
  expect(others.length).toBeLessThan(company().people.length - 1);
});

test('after a person’s editor, the list of people is at their row', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=user/all');
  await user.click(await screen.findByText('Bruno Tavares'));
  await screen.findByRole('tab', { name: 'Avançado' });
  await user.click(screen.getByText(/Voltar/));
  await screen.findByText('Bruno Tavares');
  expect(document.activeElement?.closest('tr')?.textContent).toContain('Bruno Tavares');
});

test('an administrator without the right to administrators can’t change any of them', async () => {
  const user = openAdministration(world, 'paulo', '#/menu?editor=user/all');
  const row = (await screen.findByText('Marina Duarte')).closest('tr')!;
  expect(within(row).queryByRole('checkbox')).toBeNull();
  await user.click(within(row).getByRole('button', { name: /não tem permissão para excluir/ }));
  await user.click(row);
  await screen.findByText(/^Só quem gerencia administradores/);
  expect(company().accounts.find(({ user_id }) => user_id === 102)?.in_bin).toBeUndefined();
});

test('a search by name also finds the users that every company has', async () => {
  Object.assign(find('Bruno Tavares'), { is_default: true });
  // The search is in lower case, so finding Bruno also shows that case does not matter.
  openAdministration(world, 'marina', '#/menu?editor=user/all&search=bruno');
  await screen.findByText('Bruno Tavares');
});

test('an administrator looks in as another person, and returns to their own session', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=user/all');
  // Replaces the window that the application opens.
  const opened = { opener: {}, location: { replace: vi.fn() }, close: vi.fn() };
  vi.spyOn(window, 'open').mockReturnValue(opened as unknown as Window);
  // The administrator's own session key, which must be the only one left at the end.
  const { key } = world.store.getState().auth;
  const row = (await screen.findByText('Ana Ribeiro')).closest('tr')!;
  const enter = () => user.click(within(row).getByRole('button', { name: /^Acessar como/ }));

  // The first attempt fails at the sign-in. The window that was opened for it must be closed
  // again, with no mark in local storage and no lock over the page.
  world.sandbox.faults.add({ on: 'POST /api/auth', status: 500, times: 1 });
  await enter();
  await waitFor(() => expect(opened.close).toHaveBeenCalled());
  expect([localStorage.spyMode, screen.queryByRole('alertdialog')]).toEqual([undefined, null]);

  // Another window is already signed in as another person. A second such session would lose the
  // administrator's own.
  localStorage.spyMode = 'true';
  await enter();
  await screen.findByText(/^Já há um acesso temporário/);
  // Takes the simulated mark away, or the next attempt would be refused as well.
  localStorage.clear();

  await enter();
  const end = await screen.findByRole('button', { name: 'Encerrar acesso temporário' });
  const [address] = opened.location.replace.mock.lastCall as [string];
  const { sessions } = world.sandbox.world;
  // The key in the address must belong to a session of Ana, who is person 101, and not to the
  // administrator's.
  expect(sessions.find((session) => address.endsWith(`/#/login?key=${session.key}`))?.user_id).toBe(101);
  expect([localStorage.spyMode, localStorage.spyUserId]).toEqual(['true', '101']);

  // Ending the access fails once. The mark must then stay `'true'` and the button must remain, so
  // that the same click can be tried again.
  world.sandbox.faults.add({ on: 'GET /app/login/*', status: 500, times: 1 });
  await user.click(end);
  await waitFor(() => expect(world.store.getState().ui.isSubmitting).toBe(false));
  expect(localStorage.spyMode).toBe('true');
  await user.click(end);
  await waitFor(() => expect(localStorage.spyMode).toBe('false'));
  expect(world.sandbox.world.sessions.map((session) => session.key)).toEqual([key]);
  expect(document.cookie).toContain(key);

  await enter();
  await screen.findByRole('button', { name: 'Encerrar acesso temporário' });
  // Leaving the page ends the access too. The mark is expected to change during the event itself,
  // so it is checked without waiting, while the end of the session needs a request.
  window.dispatchEvent(new Event('pagehide'));
  expect(localStorage.spyMode).toBe('false');
  await waitFor(() => expect(world.sandbox.world.sessions).toMatchObject([{ key }]));
});
