/*
 * Presses a menu item with an outside address twice, first without and then with the avatar that
 * the environment demands. The store is filled directly, and the item stays mounted between the
 * presses, so the rule has to be read anew at each press.
 */
import { act, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { setEntity } from '~/core/store/entities';
import { drawInApp } from '../../../tests/drawInApp';
import { MenuTarget } from './MenuTarget';
import { fixedItem, offeredItems } from './menuEntries';

it("an entry with the company's own address opens it once the learner has the required avatar", async () => {
  const open = vi.spyOn(window, 'open').mockReturnValue(null);
  const attributes = { externalLinkUrl: 'https://example.com/', openExternalLinkOnNewTab: 'true' };
  // This adds the entry that the press handler reads. An item with an unusable address would be
  // dropped here, leaving nothing to draw.
  const [item] = offeredItems([{ ...fixedItem('custom_menu_item_1'), attributes }]);
  const { store, user } = drawInApp(
    <MenuTarget item={item!} className="">
      Receita
    </MenuTarget>,
  );
  const results = [{ settingId: 'force_avatar', enabled: true, value: '' }];
  const setHasAvatar = (hasAvatar: boolean) =>
    act(() => store.dispatch(setEntity('userRelated', { result: { hasAvatar } })));
  act(() => store.dispatch(setEntity('competitionSettings', { results })));

  setHasAvatar(false);
  await user.click(screen.getByText('Receita'));
  expect(open).not.toHaveBeenCalled();
  setHasAvatar(true);
  await user.click(screen.getByText('Receita'));
  expect(open).toHaveBeenCalledOnce();
});
