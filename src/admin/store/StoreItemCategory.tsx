/*
 * Turns the category id of a store item into a label, from a translated text for products or from
 * the category records in the store.
 */
import { selectResults } from '~/core/store/entities';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { PRODUCTS, type StoreTabItem } from './storeRecords';

/** Shows the name of the category to which a store item belongs. */
export function StoreItemCategory({ data }: { data: StoreTabItem }) {
  const t = useTranslate();
  const categories = useAppSelector((state) => selectResults(state, 'storeItemCategories'));
  if (data.category_id === PRODUCTS) return t('vyx.admin.Products');
  // The raw id stands in when no stored category matches, for instance before the categories have
  // arrived.
  return categories.find(({ category_id }) => category_id === data.category_id)?.name ?? data.category_id;
}
