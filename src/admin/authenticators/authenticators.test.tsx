/*
 * Tests the decisions on authenticator requests through the rendered administration and a
 * simulated service. Each test starts its own world, so changes to its records don't reach the
 * next test. The tests alter those records directly to create a situation, then compare the stored
 * decisions with what the screen shows.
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

const veloz = () => world.sandbox.world.instances.find(({ customer_id }) => customer_id === 'veloz')!;
/**
 * Reads the records at the moment of the call, in their stored order: true is approved, false
 * denied and null still open.
 */
const decisions = () => veloz().authenticator_requests.map(({ approved }) => approved);

test('only open requests are listed, and another administrator’s decision isn’t replaced', async () => {
  const user = openAdministration(world, 'camila', '#/menu?editor=authorizationTotp/all', 'veloz');
  await screen.findByRole('row', { name: /Noah/ });
  expect(screen.queryByRole('row', { name: /Marta/ })).toBeNull();
  await user.click(screen.getByRole('checkbox', { name: 'Selecionar todos' }));
  await user.click(screen.getByTestId('TotpAuthorizationList__BtnDelete'));
  const dialog = within(await screen.findByRole('dialog', { name: 'Excluir solicitação' }));
  await user.click(dialog.getByRole('button', { name: /2 Usuários/ }));
  await dialog.findByRole('row', { name: /Sof/ });
  // Plays another administrator, who approves the second request while the dialog still holds the
  // old data.
  veloz().authenticator_requests[1]!.approved = true;
  await user.click(dialog.getByRole('button', { name: 'Confirmar' }));
  // From [true, null, null], the second request keeps the approval given meanwhile, and only the
  // third takes the denial.
  await waitFor(() => expect(decisions()).toEqual([true, true, false]));
  await waitFor(() => expect(screen.queryByRole('row', { name: /Noah/ })).toBeNull());
});

test('only approvers see the requests, whatever rights other administrators have', async () => {
  veloz().settings.find(({ setting_id }) => setting_id.endsWith('authentication_admins'))!.value =
    'a@b.example';
  openAdministration(world, 'camila', '#/menu?editor=authorizationTotp/all', 'veloz');
  await screen.findByText('Você não tem permissão para ver isto.');
  const { access_token } = world.sandbox.signIn('veloz', 'camila');
  // Calls the service directly, because a hidden screen alone wouldn't show that the service
  // refuses the change too.
  const response = await world.sandbox.app.request('/api/veloz/authorizedUserTotp/approveOrDenyUsers', {
    method: 'PUT',
    headers: { authorization: `Bearer ${access_token}`, 'content-type': 'application/json' },
    body: JSON.stringify([{ authorized_user_totp_id: 2, approved: true }]),
  });
  expect(response.status).toBe(403);
  expect(decisions()).toEqual([true, null, null]);
});
