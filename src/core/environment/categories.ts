import { defineLoad } from '../requests/defineLoad';
import { selectResults } from '../store/entities';
import type { StoreState } from '../store/store';

type Id = string | number;

/** A category that a company has defined for its materials or other content. */
export interface Category {
  categoryId: number | null;
  name: string;
}

declare module '../store/entityBodies' {
  interface EntityBodies {
    categories: ListBody<Category>;
  }
}

/**
 * Loads the categories for one kind of content, such as "MC" for materials. Failures show no notice, because
 * lists also work without categories.
 */
export const loadCategories = defineLoad({
  entity: 'categories',
  request: (customerId: Id, typeId: string) => ({
    url: `/${customerId}/categories/types/${typeId}`,
    isPersistent: true,
  }),
});

export const selectCategories = (state: StoreState) => selectResults(state, 'categories');
