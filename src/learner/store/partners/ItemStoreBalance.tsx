import { useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/Button';
import { ItemStoreBalanceModal, type TransferRules } from './ItemStoreBalanceModal';

/** The way to the rewards partner, where coins turn into real things. */
export function ItemStoreBalance(rules: TransferRules) {
  const t = useTranslate();
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <Button
        type="2"
        size="2"
        icon="gift"
        customClass="gift-premium-button"
        clickHandler={() => setIsOpen(true)}
      >
        {t('vyx.store.rewards.title')}
      </Button>
      {isOpen && <ItemStoreBalanceModal {...rules} onCancel={() => setIsOpen(false)} />}
    </>
  );
}
