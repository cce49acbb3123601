import { selectResults } from '~/core/store/entities';
import { useAppSelector } from '~/core/store/store';
import type { StoreTabItem } from './storeRecords';

/** Name of an item's category, from the loaded `storeItemCategories`. */
export function StoreItemCategory({ data }: { data: StoreTabItem }) {
  const categories = useAppSelector((state) => selectResults(state, 'storeItemCategories'));
  return categories.find(({ category_id }) => category_id === data.category_id)?.name ?? data.category_id;
}
