/*
 * Plays the partner dialogs from the learner's side against a simulated service, and compares what
 * the screen tells with what the service has recorded. Each test starts a world of its own, opens
 * addresses with open and acts through button and field names in Portuguese. The first test is one
 * long story: its balances build on each other, so its steps can't be reordered.
 */
import { screen, waitFor, within } from '@testing-library/react';
import { Outlet } from 'react-router';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { loadUserRelated } from '~/core/environment/userRelated';
import { loadUser } from '~/core/user/user';
import { GlobalAlert } from '~/shell/theme/GlobalAlert';
import { goDownAfter } from '../../../../tests/goDownAfter';
import { openScreens } from '../../../../tests/openScreens';
import { startWorld } from '../../../../tests/world';
import { ItemStoreBalance } from './ItemStoreBalance';
import { PointsCatalogue } from './PointsCatalogue';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
// Mocks are restored before the world closes, and the returned value lets Vitest wait for the
// closing.
afterEach(() => {
  vi.restoreAllMocks();
  return world.close();
});

const withAlerts = (
  <>
    <Outlet />
    <GlobalAlert />
  </>
);
/**
 * The last route catches other addresses, such as /competition/202, to which the third test
 * returns.
 */
const children = [
  { path: '/competition/:competitionId/store', element: <ItemStoreBalance canTransferCoins minCoins={50} /> },
  { path: '/competition/:competitionId/store/conquistePontos', element: <PointsCatalogue /> },
  { path: '*', element: <h1>Adiante</h1> },
];

async function open(...addresses: string[]) {
  const visit = await openScreens({ world, routes: [{ element: withAlerts, children }], addresses });
  // Without the user in the store, usePartnerStep doesn't report the learner as known, and the
  // dialogs would show just a spinner.
  await Promise.all([
    world.store.dispatch(loadUser('aurora', 101)),
    world.store.dispatch(loadUserRelated('aurora', 101, 201)),
  ]);
  return visit;
}

const press = async (name: string) => (await screen.findByRole('button', { name })).click();
const aurora = () => world.sandbox.world.instances.find(({ customer_id }) => customer_id === 'aurora')!;
const ana = () => aurora().accounts.find(({ user_id }) => user_id === 101)!;

test('a learner registers with a partner and turns coins into its credits', async () => {
  const { user } = await open('/competition/201/store');
  await press('Recompensas');
  await user.type(await screen.findByRole('textbox', { name: 'Seu CPF' }), '52998224725');
  await press('Confirmar');

  const transfer = async (coins: string) => {
    // After a failed transfer the amount field is still open, and the button that leads to it
    // belongs to an earlier step. queryAllByRole returns an empty list instead of throwing if
    // there is no field.
    const [amount] = screen.queryAllByRole('spinbutton');
    if (!amount) await press('Transferir moedas');
    await user.clear(await screen.findByRole('spinbutton'));
    await user.type(await screen.findByRole('spinbutton'), coins);
    await press('Transferir');
    within(await screen.findByRole('alertdialog'))
      .getByRole('button', { name: 'Confirmar' })
      .click();
  };
  const told = () => world.store.getState().ui.notifications.map(({ message }) => message);
  const credits = 'POST /api/*/integrations/giftpremium/credits';
  // The first transfer is refused with status 500 and takes no coins, but the client can't tell.
  world.sandbox.faults.add({ on: credits, status: 500 });
  await transfer('100');
  await waitFor(() => expect(told()).toEqual(['Salvo com sucesso!', 'Falha ao enviar moedas!']));
  // After such an error the service may still have taken the coins. The next transfer says so and sends
  // nothing.
  await transfer('100');
  await screen.findByText(/de 100 moedas, pode ter chegado/);
  // The balance is still 340, not the 240 that would prove an arrival, so the transfer ends with
  // the warning and nothing is sent.
  expect(ana().coins).toBe(340);

  // Sends coins that the service takes although its response is lost. Then the learner closes the dialog.
  const losePayment = async (coins: string) => {
    const network = goDownAfter('/credits');
    await transfer(coins);
    await waitFor(() => expect(network).toHaveBeenCalledWith(expect.objectContaining({ method: 'POST' })));
    // transferCoins clears this flag when it has finished, and only then is the network mock
    // removed.
    await waitFor(() => expect(world.store.getState().ui.isSubmitting).toBe(false));
    network.mockRestore();
    await user.keyboard('{Escape}');
    await press('Recompensas');
  };
  // This payment does arrive and takes the balance from 340 to 240. The repeated transfer finds
  // exactly 100 coins missing, reports success and sends nothing, so the balance stays at 240.
  await losePayment('100');
  await transfer('100');
  await screen.findByText('Transferência realizada com sucesso!');
  expect(ana().coins).toBe(240);

  // After a payment that seems to have failed, the learner sends a smaller amount. The service must not take
  // both.
  await press('Entendi');
  // The lost 90 coins take the balance from 240 to 150. The attempt to send 60 finds exactly 90
  // missing, so it tells of the earlier payment and isn't sent itself. The partner's credits are
  // therefore 100 + 90 = 190.
  await losePayment('90');
  await transfer('60');
  await waitFor(() => expect(told().at(-1)).toBe('Seu pagamento foi concluído.'));
  expect(ana().coins).toBe(150);
  expect(aurora().partner_members).toMatchObject([{ user_id: 101, credits: 190 }]);
});

test('confirming a CPF for the partner doesn’t bring back an old e-mail address', async () => {
  const { user } = await open('/competition/201/store');
  const record = aurora().people[0]!;
  // Changed after open has loaded the user, so the store still holds the old address.
  // savePartnerData must build on the freshly fetched record and add just the missing document.
  record.email = 'ana.nova@aurora.example';
  await press('Recompensas');
  await user.type(await screen.findByRole('textbox', { name: 'Seu CPF' }), '52998224725');
  await press('Confirmar');
  await screen.findByRole('button', { name: 'Transferir moedas' });
  expect(record).toMatchObject({ email: 'ana.nova@aurora.example', document: '529.982.247-25' });
});

test('the points catalogue opens at an address of its own, and closing it leads back', async () => {
  // With the document stored as well, no field is missing and the dialog opens directly at the
  // catalogue button.
  Object.assign(aurora().people[0]!, { document: '529.982.247-25' });
  // Stands in for the browser window, and records the address that it is sent to once the
  // registration has returned one.
  const opened = { location: { replace: vi.fn() }, close: vi.fn() };
  vi.spyOn(window, 'open').mockReturnValue(opened as unknown as Window);
  // Two addresses give the history an earlier entry. The second location's key then isn't
  // “default”, and closing goes back one entry instead of to the modules.
  const { router, user } = await open('/competition/202', '/competition/202/store/conquistePontos');
  await press('Acessar catálogo');
  await waitFor(() => expect(opened.location.replace).toHaveBeenCalled());
  expect(opened.location.replace.mock.lastCall?.[0]).toMatch(/outside\/catalogue\/[\w-]+$/);
  await user.keyboard('{Escape}');
  expect(router.state.location.pathname).toBe('/competition/202');
});
