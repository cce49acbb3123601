import { selectUserRelated } from '~/core/environment/userRelated';
import { useAppSelector } from '~/core/store/store';
import { useFormatNumber } from '~/core/translation/numbers';
import { useTranslate } from '~/core/translation/translate';
import { Icon } from '~/shell/ui/display/Icon';
import './ItemStoreBalance.css';

/** The learner's coins or, while people type how many to convert, the coins that would remain. */
export function ItemStoreBalanceLabel({ newValue = 0 }: { newValue?: number }) {
  const t = useTranslate();
  const formatNumber = useFormatNumber();
  const { coins } = useAppSelector(selectUserRelated);
  const left = coins === undefined ? '' : formatNumber(coins - newValue);
  return (
    <span className="ItemStoreBalanceLabel">
      {t('vyx.admin.store.balance')}
      <Icon name="custom-coin" />
      {/* The key redraws a changed number, which plays its animation. */}
      <strong key={left}>{left}</strong>
    </span>
  );
}
