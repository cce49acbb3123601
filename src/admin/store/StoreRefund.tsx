/*
 * Confirms and runs the refund of one purchase. It first requests a preview of the avatar without
 * the item, and a refund can start once that request has loaded. On success it renews the
 * learner's store, tells the parent and closes; on failure it unlocks the dialog and requests the
 * preview again.
 */
import { useRef, useState } from 'react';
import { logFailure } from '~/core/log';
import { useRequest } from '~/core/requests/useRequest';
import { useAppDispatch } from '~/core/store/store';
import { updateAvatarTimestamp } from '~/core/store/ui';
import { useTranslate } from '~/core/translation/translate';
import { renewStore } from '~/learner/store/openStore';
import { Spinner } from '~/shell/ui/display/Spinner';
import { useSaving } from '../kit/host/useSaving';
import { WorkDialog } from '../kit/host/WorkDialog';
import { LoadFailed } from '../kit/LoadFailed';
import { avatarWithout, refundPurchase } from './refund';
import { StoreItemThumb } from './StoreItemThumb';
import './StoreRefund.css';
import type { StorePurchase } from './storeRecords';

interface StoreRefundProps {
  competitionId: string;
  purchase: StorePurchase;
  itemName: string;
  onRefunded: () => void;
  onClose: () => void;
}

/** Asks before a purchase is refunded, and shows how the buyer's avatar will look. */
export function StoreRefund(props: StoreRefundProps) {
  const { competitionId, purchase, itemName, onRefunded, onClose } = props;
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const id = purchase.user_purchased_store_item_id;
  // The purchase id identifies the request, so another purchase gets its own preview.
  const avatar = useRequest(avatarWithout(competitionId, purchase), String(id));
  const { saving, wait } = useSaving();
  // The ref blocks a second confirmation at once. `isBusy` changes with the next render, so two
  // quick presses could both still read false; it serves the display.
  const isRunning = useRef(false);
  const [isBusy, setIsBusy] = useState(false);

  async function refund() {
    // The dialog can be confirmed while the preview is still loading, and such a press does
    // nothing.
    if (isRunning.current || avatar.status !== 'loaded') return;
    isRunning.current = true;
    setIsBusy(true);
    try {
      await dispatch(refundPurchase(competitionId, purchase));
    } catch (error) {
      // The lock is released on failure alone. After a success it stays set, because the dialog is
      // about to close.
      isRunning.current = false;
      setIsBusy(false);
      // Load the avatar again, because the buyer may have changed it.
      avatar.loadAgain();
      return logFailure(error);
    }
    // A loaded result may hold no preview, and then the avatar's timestamp stays as it is.
    if (avatar.data) dispatch(updateAvatarTimestamp());
    dispatch(renewStore(competitionId));
    // The parent notes the refund before `onClose` takes this dialog away.
    onRefunded();
    onClose();
  }
  return (
    <WorkDialog
      small
      title={t('vyx.store.cancelPurchaseTitle')}
      hasChanges={false}
      saving={saving}
      onClose={onClose}
      onConfirm={avatar.status === 'failed' ? undefined : () => wait(refund())}
    >
      <div className="StoreRefund" aria-busy={isBusy}>
        <p>{t('vyx.store.cancelPurchaseDescription')}</p>
        <div className="StoreRefund__item">
          <StoreItemThumb data={purchase.item} />
          <div>
            <strong>{itemName}</strong>
            <span>{purchase.user.name}</span>
          </div>
        </div>
        {(avatar.status === 'loading' || isBusy) && <Spinner />}
        {avatar.status === 'failed' && <LoadFailed error={avatar.error} onRetry={avatar.loadAgain} />}
        {avatar.status === 'loaded' && !isBusy && avatar.data && (
          <figure className="StoreRefund__avatar">
            <img src={avatar.data.picture} alt="" />
            <figcaption>{t('vyx.admin.StoreItemSales.AvatarWithout')}</figcaption>
          </figure>
        )}
      </div>
    </WorkDialog>
  );
}
