import { selectResults } from '~/core/store/entities';
import { useAppSelector } from '~/core/store/store';
import type { StoreTabItem } from './storeRecords';

/** Shows the name of the category to which a store item belongs. */
export function StoreItemCategory({ data }: { data: StoreTabItem }) {
  const categories = useAppSelector((state) => selectResults(state, 'storeItemCategories'));
  return categories.find(({ category_id }) => category_id === data.category_id)?.name ?? data.category_id;
}
