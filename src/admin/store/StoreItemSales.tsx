/*
 * Shows the purchases of one store item in a dialog and opens StoreRefund for the row whose button
 * was pressed. The screen load supplies the status, while the rows are read from the shared
 * records through a selector. After a refund the list is requested again at once, but the parent
 * hears of it when this dialog closes.
 */
import { useMemo, useRef, useState } from 'react';
import { selectIdentity } from '~/core/store/auth';
import { selectResults } from '~/core/store/entities';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { Modal } from '~/shell/ui/dialogs/Modal';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { Spinner } from '~/shell/ui/display/Spinner';
import { Table } from '~/shell/ui/table/Table';
import { LoadFailed } from '../kit/LoadFailed';
import { useScreenLoad } from '../kit/useScreenLoads';
import { StoreItemThumb } from './StoreItemThumb';
import { StoreRefund } from './StoreRefund';
import './StoreRefund.css';
import { loadStoreItemPurchases, type StorePurchase, type StoreTabItem } from './storeRecords';

interface StoreItemSalesProps {
  competitionId: string;
  item: StoreTabItem;
  /** called on closing, if a purchase was refunded */
  onRefunded: () => void;
  /**
   * Called on closing whether or not a purchase was refunded, and after `onRefunded` if both
   * apply.
   */
  onClose: () => void;
}

interface RefundButtonProps {
  data: StorePurchase;
  onRefund: (purchase: StorePurchase) => void;
}

/**
 * Serves as a cell of the table below: `data` is the row, and `onRefund` is given in the column's
 * definition.
 */
function RefundButton({ data, onRefund }: RefundButtonProps) {
  const t = useTranslate();
  return (
    <Button size="tiny" look="outlined" clickHandler={() => onRefund(data)}>
      {t('vyx.admin.StoreItemSales.Refund')}
    </Button>
  );
}

/** Lists the buyers of an item. Each purchase can be refunded. */
export function StoreItemSales({ competitionId, item, onRefunded, onClose }: StoreItemSalesProps) {
  const t = useTranslate();
  const { customerId } = useAppSelector(selectIdentity);
  const { status, error, loadAgain } = useScreenLoad(
    'storeItemPurchases',
    loadStoreItemPurchases(customerId, competitionId, item.item_id),
  );
  const purchases = useAppSelector((state) => selectResults(state, 'storeItemPurchases'));
  // A purchase without an update date shows its purchase date instead. The empty `cancel` field
  // gives the button column a key of its own in the row. The memo keeps the same array until the
  // purchases change.
  const rows = useMemo(
    () =>
      purchases.map((purchase) => ({
        ...purchase,
        last_update_date: purchase.last_update_date ?? purchase.purchase_date,
        cancel: '',
      })),
    [purchases],
  );
  // The purchase whose refund is being confirmed; undefined means that the second dialog is
  // closed.
  const [refunded, setRefunded] = useState<StorePurchase>();
  // A ref is enough, because the value is read on closing and nothing on the screen depends on it.
  const isChanged = useRef(false);

  // Several refunds in one visit lead to a single `onRefunded` call.
  function close() {
    if (isChanged.current) onRefunded();
    onClose();
  }
  return (
    <Modal medium title={t('vyx.admin.StoreItemSales.Title')} onClickOutside={close}>
      <div className="StoreRefund">
        <div className="StoreRefund__item">
          <StoreItemThumb data={item} />
          <strong>{item.name}</strong>
        </div>
        {status === 'loading' && <Spinner />}
        {status === 'failed' && <LoadFailed error={error} onRetry={loadAgain} />}
        {status === 'loaded' && !rows.length && (
          <MessageAlert type="warning">{t('vyx.admin.StoreItemSales.None')}</MessageAlert>
        )}
        {status === 'loaded' && rows.length > 0 && (
          <Table
            data={rows}
            keyField="user_purchased_store_item_id"
            columns={{
              'user.name': { label: t('vyx.admin.StoreItemSales.Name') },
              'user.login': { label: t('vyx.admin.StoreItemSales.Login') },
              last_update_date: { label: t('vyx.admin.StoreItemSales.Date'), date: 'time' },
              cancel: { label: '-', component: RefundButton, onRefund: setRefunded, isOffer: true },
            }}
          />
        )}
      </div>
      {refunded && (
        <StoreRefund
          competitionId={competitionId}
          purchase={refunded}
          itemName={item.name}
          onRefunded={() => {
            isChanged.current = true;
            // The refunded purchase is not taken out of the rows here, so the list has to be
            // requested again.
            loadAgain();
          }}
          onClose={() => setRefunded(undefined)}
        />
      )}
    </Modal>
  );
}
