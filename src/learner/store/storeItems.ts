import { createSelector } from '@reduxjs/toolkit';
import type { AvatarStoreItem } from '~/core/avatar/avatarItem';
import { webServiceRequest } from '~/core/http/httpClients';
import { asList, type OneOrMany } from '~/core/legacy';
import { defineLoad } from '~/core/loads/defineLoad';
import { selectEntity } from '~/core/store/entities';
import type { StoreState } from '~/core/store/store';

type Id = string | number;

/** Something to buy: a part of the avatar, or a real thing. Every value is a text. */
export interface StoreItem extends AvatarStoreItem {
  name: string;
  /** in coins */
  price: string;
  /** "true" for what the learner owns */
  purchased?: string;
  /** "true" for what the avatar wears */
  using?: string;
  /** "false" once there is none left to be had */
  canPurchase?: string;
  /** "true" where the learner chooses the colour */
  enableColor?: string;
  /** empty for what never runs out */
  quantityInStock?: string;
  totalOfUnitsPurchasedByTheUser?: string;
}

/** A tab of the store. */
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

/** The tabs of the store, each with its items. */
export const selectStoreTabs = createSelector(
  [(state: StoreState) => selectEntity(state, 'competitionStoreItemsUser').ROOT?.CATEGORY],
  (categories) => asList(categories).map(({ id, name, ITEM }) => ({ id, name, items: asList(ITEM) })),
);

/** Real things are no part of the avatar, and can be bought again and again. */
export const isProduct = ({ category }: Pick<StoreItem, 'category'>) => category === 'produtos';

/** Address of an item's small picture. */
export const thumbOf = ({ itemPath, key }: Pick<StoreItem, 'itemPath' | 'key'>) =>
  `${itemPath}${key}_thumb.png`;
