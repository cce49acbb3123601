import { refuse } from '../kit/refusal';
import type { AvatarItem } from './avatarCatalogue';
import { avatarItem } from './avatarCatalogue';
import type { Account } from './people';

/** What costs nothing is everybody's; what comes with another item goes wherever that one does. */
export const mayWear = (account: Account, { id, price }: AvatarItem) =>
  !price || account.owned_items.includes(id);

/** Takes what an item costs, unless it is theirs already. */
export function buyItem(account: Account, itemId: string) {
  const item = avatarItem(itemId);
  if (mayWear(account, item)) return;
  if (account.coins < item.price!) throw refuse(400, 'Faltam moedas para este item.');
  account.coins -= item.price!;
  account.owned_items.push(item.id);
}
