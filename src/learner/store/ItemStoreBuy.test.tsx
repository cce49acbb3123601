/*
 * Tests the purchase dialog together with the real thunks and a simulated service. The tests check
 * that an outdated price or ownership stops a wish, and that replacing the dialog at an awkward
 * moment neither puts on an abandoned item nor loses a purchase. Every test starts its own world
 * with a signed-in learner, and delayed answers create the moments in which one dialog gives way
 * to the next.
 */
import { render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { Provider } from 'react-redux';
import { MemoryRouter } from 'react-router';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { selectUserAvatarItems } from '~/core/avatar/avatarLayers';
import { startWorld } from '../../../tests/world';
import { ItemStoreBuy } from './ItemStoreBuy';
import type { StoreItem } from './storeItems';
import type { ItemWish } from './storeRules';

// Replaced, because the test environment has no canvas.
vi.mock('../avatar/ProfilePictureEditor', () => ({ ProfilePictureEditor: () => <p>Avatar</p> }));
// changeItem draws the avatar before it saves, so both the drawing and the loading of layers need
// results that work without a canvas.
vi.mock('../avatar/drawAvatar', () => ({ avatarAsPng: () => 'data:image/png;base64,AAAA' }));
vi.mock('../avatar/itemPictures', () => ({ loadAllLayers: async () => [] }));

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
  world.signIn('aurora', 'ana');
});
afterEach(() => world.close());

const onDataChange = vi.fn();
const onClose = vi.fn();
/**
 * The item's id is the key, so rendering another item unmounts the first dialog and mounts a fresh
 * one, as when a learner closes one and opens the next. Without the key, React would keep the
 * first dialog and its state.
 */
const dialog = (item: StoreItem, wish: ItemWish) => (
  <Provider store={world.store}>
    <MemoryRouter>
      <ItemStoreBuy
        key={item.id}
        item={item}
        wish={wish}
        competitionId="201"
        onDataChange={onDataChange}
        onClose={onClose}
      />
    </MemoryRouter>
  </Provider>
);

// In both cases the item given to the dialog disagrees with the service. The first is offered for
// 0 coins. The second is marked as owned, and because fulfilWish expects a price of 0 for putting
// on, its 40 plays no part. Either way hasNewPrice ends the wish before changeItem can pay.
test.each([
  ['that was free', '0', 'buy', 'O preço deste item mudou. Confira antes de comprar.'],
  ['that was taken back from them', '40', 'wear', 'Este item não é mais seu.'],
] as const)('there is no payment without a question for an item %s', async (_, price, wish, told) => {
  // Flags of an item are texts, so this gives "true" for putting on and "false" for buying.
  const purchased = String(wish === 'wear');
  const hat = { id: '708', category: 'chapeu', name: 'Chapéu de festa', price, purchased } as StoreItem;
  render(dialog(hat, wish));
  await screen.findByText('Avatar');
  await userEvent.click(screen.getByRole('button', { name: 'Confirmar' }));
  await vi.waitFor(() => expect(JSON.stringify(world.store.getState().ui)).toContain(told));
  expect(onDataChange).toHaveBeenCalled();
});

test('an item whose dialog was closed before the avatar loaded isn’t worn when the next one is tried on', async () => {
  const { store, sandbox } = world;
  // Keeps the avatar for 609 loading while the dialog for 707 replaces it. By the time the answer
  // arrives, isAwaited is false for the closed dialog, and its item must not be put on.
  sandbox.faults.add({ on: 'GET /ws/getAvatar.aspx', delay: 300 });
  const dialogFor = (id: string, category: string) =>
    dialog({ id, category, name: id, price: '0', purchased: 'true' } as StoreItem, 'wear');
  const { rerender } = render(dialogFor('609', 'roupa'));
  rerender(dialogFor('707', 'chapeu'));
  await screen.findByText('Avatar');
  const worn = selectUserAvatarItems(store.getState()).map(({ idItem }) => String(idItem));
  expect(worn).toContain('707');
  expect(worn).not.toContain('609');
});

test('an item is bought and worn though its dialog is closed during the purchase', async () => {
  const { sandbox } = world;
  // This is the simulated service's own record, so the expectations below see what was saved and
  // not what the page assumes.
  const ana = sandbox.world.instances[0]!.accounts.find(({ user_id }) => user_id === 101)!;
  const item = (id: string, price: string, purchased: string) =>
    ({ id, category: 'chapeu', name: id, price, purchased }) as StoreItem;
  const { rerender } = render(dialog(item('708', '40', 'false'), 'buy'));
  await screen.findByText('Avatar');
  // Added after the avatar has loaded, to slow down only what follows the confirmation. The
  // purchase is still under way when the dialog for 707 appears, and must go on without its own
  // dialog.
  sandbox.faults.add({ on: 'GET /ws/getStoreItems.aspx', delay: 300 });
  await userEvent.click(screen.getByRole('button', { name: 'Confirmar' }));
  rerender(dialog(item('707', '0', 'true'), 'wear'));
  await vi.waitFor(() => expect(ana.owned_items).toContain(708));
  expect(ana.avatar?.items.map(({ id }) => id)).toContain(708);
});
