import { createSelector } from '@reduxjs/toolkit';
import { webServiceRequest } from '../http/httpClients';
import { asList, type OneOrMany } from '../legacy';
import { defineLoad } from '../requests/defineLoad';
import { selectEntity } from '../store/entities';
import type { StoreState } from '../store/store';
import type { AvatarCatalogueItem, AvatarCategory } from './avatarItem';

type Id = string | number;

interface CatalogueCategory extends AvatarCategory {
  /** name on the screen */
  description?: string;
}

interface CategoryContents {
  ITEM?: OneOrMany<AvatarCatalogueItem>;
  PALETA?: { COLOR?: OneOrMany<{ value: string }> };
}

/**
 * The legacy service's list of avatar items: the categories, and for each category a field with its items,
 * named after the category's id in upper case.
 */
interface CatalogueDocument {
  CATEGORIAS?: { CATEGORIA?: OneOrMany<CatalogueCategory> };
  [categoryId: string]: unknown;
}

declare module '../store/entityBodies' {
  interface EntityBodies {
    instanceAvatarItems: { ROOT?: CatalogueDocument };
  }
}

/** Loads all items that avatars of a gender can wear. */
export const loadInstanceAvatarItems = defineLoad({
  entity: 'instanceAvatarItems',
  clearFirst: true,
  request: (customerId: Id, userId: Id, gender: string) => ({
    url: '/getAvatarItems.aspx',
    service: webServiceRequest,
    shouldCamelizeKeys: false,
    params: { customerId, userId, returnFormat: 'json', gender },
  }),
});

export interface AvatarChoices extends CatalogueCategory {
  items: AvatarCatalogueItem[];
  /** hexadecimal without "#" */
  colors: string[];
}

export const selectAvatarCatalogue = createSelector(
  [(state: StoreState) => selectEntity(state, 'instanceAvatarItems').ROOT],
  (root): AvatarChoices[] =>
    asList(root?.CATEGORIAS?.CATEGORIA).map((category) => {
      const { ITEM, PALETA } = (root?.[category.idCategory.toUpperCase()] ?? {}) as CategoryContents;
      return { ...category, items: asList(ITEM), colors: asList(PALETA?.COLOR).map(({ value }) => value) };
    }),
);
