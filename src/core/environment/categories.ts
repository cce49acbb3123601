import { defineLoad } from '../loads/defineLoad';
import { selectResults } from '../store/entities';
import type { StoreState } from '../store/store';

type Id = string | number;

/** A category of a company's records. */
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
 * Loads the categories of one kind of record, such as "MC" for materials. Failures show no notice, because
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
