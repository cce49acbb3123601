import { render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { MemoryRouter } from 'react-router';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { selectUserAvatarItems } from '~/core/avatar/avatarLayers';
import { startWorld } from '../../../tests/world';
import { ItemStoreBuy } from './ItemStoreBuy';
import type { StoreItem } from './storeItems';

// There is no canvas to draw on.
vi.mock('../avatar/ProfilePictureEditor', () => ({ ProfilePictureEditor: () => <p>Avatar</p> }));

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
  world.signIn('aurora', 'ana');
});
afterEach(() => world.close());

test('an item that was left before the avatar came is not on it when the next is tried on', async () => {
  const { store, sandbox } = world;
  sandbox.faults.add({ on: 'GET /ws/getAvatar.aspx', delay: 300 });
  const dialogFor = (id: string, category: string) => (
    <Provider store={store}>
      <MemoryRouter>
        <ItemStoreBuy
          key={id}
          item={{ id, category, name: id, price: '0', purchased: 'true' } as StoreItem}
          wish="wear"
          competitionId="201"
          onDataChange={vi.fn()}
          onClose={vi.fn()}
        />
      </MemoryRouter>
    </Provider>
  );
  const { rerender } = render(dialogFor('609', 'roupa'));
  rerender(dialogFor('707', 'chapeu'));
  await screen.findByText('Avatar');
  const worn = selectUserAvatarItems(store.getState()).map(({ idItem }) => String(idItem));
  expect(worn).toContain('707');
  expect(worn).not.toContain('609');
});
