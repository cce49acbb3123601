import { createSelector } from '@reduxjs/toolkit';
import { defineLoad } from '~/core/requests/defineLoad';
import { traceAdded } from '~/core/requests/findAdded';
import { reloadData } from '~/core/requests/reload';
import { type SaveNotices, save } from '~/core/requests/saves';
import { traceRemoved } from '~/core/requests/traceRemoved';
import { selectIdentity } from '~/core/store/auth';
import { selectResults } from '~/core/store/entities';
import type { AppThunk, StoreState } from '~/core/store/store';

type Id = string | number;

/** A category of materials, shared by all environments. */
export interface MaterialCategory {
  category_id?: number;
  name: string;
  description: string;
  order: number;
  status: boolean;
  entity_type_id: string;
}

interface ListedCategory {
  /** null for materials without a category */
  categoryId: number | null;
  name: string;
  description: string;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    category: ResultBody<MaterialCategory>;
    categories__inEditor: ListBody<ListedCategory>;
  }
}

/** The service's code for categories of materials. Other types of records have categories too. */
export const MATERIAL = 'MC';

export const categoryPath = (id: unknown) => `categories/${id}/types/${MATERIAL}`;
/** The service wants the id twice: in the path and as a parameter. */
export const categoryDeletionPath = (id: unknown) => `${categoryPath(id)}?categoryId=${id}`;
const listUrl = (customerId: string) => `/${customerId}/categories/types/${MATERIAL}`;

export const loadCategory = defineLoad({
  entity: 'category',
  request: (customerId: Id, id: Id) => ({
    url: `/${customerId}/${categoryPath(id)}`,
    shouldCamelizeKeys: false,
    shouldUseOfflineData: false,
  }),
});

/**
 * Loads the categories for an administration screen. The learners' page under that screen has a copy of its
 * own in `categories`.
 */
export const loadEditedCategories = defineLoad({
  entity: 'categories__inEditor',
  request: (customerId: string) => ({ url: listUrl(customerId) }),
});

const isNamed = (category: ListedCategory): category is ListedCategory & { categoryId: number } =>
  category.categoryId !== null;

/** Leaves out the entry without an id, under which the service may list materials without a category. */
export const selectCategorizedItems = createSelector(
  [(state: StoreState) => selectResults(state, 'categories__inEditor')],
  (categories) => categories.filter(isNamed),
);

export function saveCategory(customerId: string, category: MaterialCategory, notices?: SaveNotices) {
  const { category_id: id } = category;
  const url = id ? `/${customerId}/${categoryPath(id)}` : listUrl(customerId);
  const data = { ...category, customerId };
  return save<Partial<MaterialCategory> | undefined>({ url, method: id ? 'put' : 'post', data }, notices);
}

/**
 * Runs a request, and then reloads the categories for the administration and for the learners' page behind
 * the administration's dialog.
 */
const andReload =
  <Data>(
    request: (customerId: string, state: StoreState) => AppThunk<Promise<Data>>,
  ): AppThunk<Promise<Data>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const response = await dispatch(request(customerId, getState()));
    dispatch(reloadData('categories'));
    await dispatch(loadEditedCategories(customerId));
    return response;
  };

export const addCategory = (name: string) =>
  andReload((customerId, state) => {
    const order = selectCategorizedItems(state).length + 1;
    const category = {
      name,
      description: name,
      order,
      status: true,
      entity_type_id: MATERIAL,
      parentId: null,
    };
    const isIt = (row: Record<string, unknown>) => row.name === name;
    const trace = traceAdded({ list: { url: listUrl(customerId) }, id: 'category_id', isIt }, { name });
    return saveCategory(customerId, category, { trace });
  });

export const removeCategory = (id: Id) =>
  andReload((customerId) => {
    const categories = loadEditedCategories(customerId);
    const trace = traceRemoved(categories, ({ categoryId }: ListedCategory) => categoryId, [id]);
    const url = `/${customerId}/${categoryDeletionPath(id)}`;
    return save({ url, method: 'delete' }, { isRemoval: true, trace });
  });
