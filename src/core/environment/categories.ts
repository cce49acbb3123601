import { defineLoad } from '../loads/defineLoad';
import { selectResults } from '../store/entities';
import type { StoreState } from '../store/store';

type Id = string | number;

/** What a company sorts records by. */
export interface Category {
  categoryId: number | null;
  name: string;
}

declare module '../store/entityBodies' {
  interface EntityBodies {
    categories: ListBody<Category>;
  }
}

/** The categories of one kind of record, "MC" for materials. Lists do without them rather than fail. */
export const loadCategories = defineLoad({
  entity: 'categories',
  request: (customerId: Id, typeId: string) => ({
    url: `/${customerId}/categories/types/${typeId}`,
    isPersistent: true,
  }),
});

export const selectCategories = (state: StoreState) => selectResults(state, 'categories');
