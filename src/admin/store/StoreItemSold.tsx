import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import type { StoreTabItem } from './storeRecords';

interface StoreItemSoldProps {
  data: StoreTabItem;
  onOpen: (item: StoreTabItem) => void;
}

/** Shows how often an item was bought. A press opens the list of buyers. */
export function StoreItemSold({ data, onOpen }: StoreItemSoldProps) {
  const t = useTranslate();
  const { total_of_purchases: count } = data;
  if (!count) return t('vyx.admin.StoreItemList.None');
  return (
    // biome-ignore lint/a11y: a press on the button is not one on the row
    <div onClick={(event) => event.stopPropagation()}>
      <Button size="tiny" look="outlined" clickHandler={() => onOpen(data)}>
        {`${count} ${t('vyx.admin.StoreItemList.ButtonSales')}`}
      </Button>
    </div>
  );
}
