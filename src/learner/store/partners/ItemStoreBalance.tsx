/*
 * Renders the partner's button and hands the transfer rules on unchanged to its dialog; the
 * dialog's cancel callback is the button's close function, so cancelling unmounts the dialog.
 */
import { useTranslate } from '~/core/translation/translate';
import { ItemStoreBalanceModal, type TransferRules } from './ItemStoreBalanceModal';
import { PartnerButton } from './PartnerButton';

/** Opens the rewards partner, where learners exchange coins for products. */
export function ItemStoreBalance(rules: TransferRules) {
  const t = useTranslate();
  return (
    <PartnerButton
      className="gift-premium-button"
      title={t('vyx.store.rewards.title')}
      renderModal={(close) => <ItemStoreBalanceModal {...rules} onCancel={close} />}
    />
  );
}
