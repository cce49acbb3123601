import { createSelector } from '@reduxjs/toolkit';
import type { AvatarStoreItem } from '~/core/avatar/avatarItem';
import { webServiceRequest } from '~/core/http/httpClients';
import { asList, type OneOrMany } from '~/core/legacy';
import { defineLoad } from '~/core/requests/defineLoad';
import { selectEntity } from '~/core/store/entities';
import type { StoreState } from '~/core/store/store';

type Id = string | number;

/** An item of the store: a part of the avatar, or a product. Every value is a text. */
export interface StoreItem extends AvatarStoreItem {
  name: string;
  /** In coins. */
  price: string;
  /** "true" if the learner owns the item. */
  purchased?: string;
  /** "true" if the avatar wears the item. */
  using?: string;
  /** "false" if the item is sold out for the learner. */
  canPurchase?: string;
  /** "true" if the learner can choose the colour. */
  enableColor?: string;
  /** Empty if the stock is unlimited. */
  quantityInStock?: string;
  totalOfUnitsPurchasedByTheUser?: string;
}

interface StoreCategory {
  id: string;
  name: string;
  ITEM?: OneOrMany<StoreItem>;
}

export interface StoreItems {
  ROOT?: { CATEGORY?: OneOrMany<StoreCategory> };
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    competitionStoreItemsUser: StoreItems;
  }
}

export const storeItemsRequest = (customerId: Id, userId: Id, competitionId: Id) => ({
  url: '/getStoreItems.aspx',
  params: { customerId, userId, competitionId, languageid: 'pt-BR', returnFormat: 'json' },
});

export const loadCompetitionStoreItemsUser = defineLoad({
  entity: 'competitionStoreItemsUser',
  request: (customerId: Id, userId: Id, competitionId: Id) => ({
    ...storeItemsRequest(customerId, userId, competitionId),
    service: webServiceRequest,
    shouldCamelizeKeys: false,
    disableErrorMessage: true,
  }),
});

export const selectStoreTabs = createSelector(
  [(state: StoreState) => selectEntity(state, 'competitionStoreItemsUser').ROOT?.CATEGORY],
  (categories) => asList(categories).map(({ id, name, ITEM }) => ({ id, name, items: asList(ITEM) })),
);

/** Products are not part of the avatar, and can be bought repeatedly. */
export const isProduct = ({ category }: Pick<StoreItem, 'category'>) => category === 'produtos';

export const thumbOf = ({ itemPath, key }: Pick<StoreItem, 'itemPath' | 'key'>) =>
  `${itemPath}${key}_thumb.png`;
