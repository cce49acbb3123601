import { useTranslate } from '~/core/translation/translate';
import { ItemStoreBalanceModal, type TransferRules } from './ItemStoreBalanceModal';
import { PartnerButton } from './PartnerButton';

/** The way to the rewards partner, where coins turn into real things. */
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
