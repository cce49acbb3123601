/*
 * Draws a store item as a tile with badges, picture, name and footer. wishFor decides what the
 * learner can do with the item, and the styling and the footer both follow from it, so the tile
 * promises the same action that the store starts on a press. With onClick the tile is a button, as
 * on the shelves; without it, a plain block, as in the purchase dialog.
 */
import type { ReactNode } from 'react';
import { isTrue } from '~/core/legacy';
import { useFormatNumber } from '~/core/translation/numbers';
import { useTranslate } from '~/core/translation/translate';
import { classNames } from '~/shell/ui/display/classNames';
import { Icon } from '~/shell/ui/display/Icon';
import './ItemStoreItem.css';
import { type StoreItem, thumbOf } from './storeItems';
import { refusalOf, wishFor } from './storeRules';

interface ItemStoreItemProps {
  item: StoreItem;
  /** Without `onClick`, the item is not a button. */
  onClick?: () => void;
  /**
   * Matters only without onClick, because a button shows the footer anyway. For an owned item, the
   * footer names an action instead of a price.
   */
  showsPrice?: boolean;
}

/** An item of the store, with its price or the action that a press starts. */
export function ItemStoreItem({ item, onClick, showsPrice }: ItemStoreItemProps) {
  const t = useTranslate();
  // Both counts are texts, so "0" is truthy. A stock of "0" therefore still gets its badge, marked
  // as empty, while units bought have to be compared with "0" to hide theirs.
  const { name, quantityInStock: stock, totalOfUnitsPurchasedByTheUser: bought } = item;
  const wish = wishFor(item);
  // Only an owned item can be put on or taken off, so every wish other than buying implies
  // ownership.
  const isOwned = wish !== 'buy';
  const contents = (
    <>
      <span className="ItemStoreItem__badges">
        {stock && (
          <Count
            className={classNames('ItemStoreItem__stock', stock === '0' && 'ItemStoreItem__stock--empty')}
            icon="box"
            title={t('vyx.store.instock')}
          >
            {stock}
          </Count>
        )}
        {bought && bought !== '0' && !isOwned && (
          <Count className="ItemStoreItem__qtyPurchased" icon="check" title={t('vyx.store.bought')}>
            {bought}
          </Count>
        )}
      </span>
      {/* Screen readers skip the picture, because the name follows. */}
      <img
        className="ItemStoreItem__thumb"
        src={thumbOf(item)}
        alt=""
        title={name}
        loading="lazy"
        aria-hidden
      />
      <span className="ItemStoreItem__name">{name}</span>
      {isTrue(item.using) && <span className="visually-hidden">{t('vyx.store.inuse')}</span>}
      {(onClick || showsPrice) && <Offer item={item} />}
    </>
  );
  // An owned item isn't marked as sold out, because it can be worn whether or not more can be
  // bought. Only the text "false" counts, so an item without canPurchase looks available.
  const className = classNames(
    'ItemStoreItem',
    wish === 'takeOff' && 'ItemStoreItem--worn',
    !isOwned && item.canPurchase === 'false' && 'ItemStoreItem--soldout',
  );
  if (!onClick) return <div className={className}>{contents}</div>;
  return (
    <button type="button" className={className} onClick={onClick}>
      {contents}
    </button>
  );
}

interface CountProps {
  className: string;
  icon: string;
  title: string;
  children: ReactNode;
}

/**
 * The title is repeated as hidden text, because a bare number beside an icon wouldn't tell screen
 * readers what is counted.
 */
const Count = ({ className, icon, title, children }: CountProps) => (
  <span className={className} title={title}>
    <span className="visually-hidden">{title}: </span>
    <Icon name={icon} size="xs" />
    {children}
  </span>
);

/** The item's price or, for an item that the learner owns, whether a press puts it on or takes it off. */
function Offer({ item }: { item: StoreItem }) {
  const t = useTranslate();
  const formatNumber = useFormatNumber();
  const wish = wishFor(item);
  if (wish === 'buy') {
    return (
      <span className="ItemStoreItem__footer ItemStoreItem__price">
        <Icon name="custom-coin" label={t('vyx.all.coins')} />
        {formatNumber(item.price)}
      </span>
    );
  }
  // An owned item whose state can't be changed, such as clothes being worn, gets an empty footer
  // rather than an action that would be refused. The wish is not to buy at this point, so 0 coins
  // will do.
  if (refusalOf({ wish, item, coins: 0 })) return <span className="ItemStoreItem__footer" />;
  return (
    <span
      className={classNames(
        'ItemStoreItem__footer',
        wish === 'takeOff' ? 'ItemStoreItem--equipped' : 'ItemStoreItem--purchased',
      )}
    >
      <Icon name={wish === 'takeOff' ? 'times' : 'plus'} size="sm" />
      {t(wish === 'takeOff' ? 'vyx.store.remove' : 'vyx.store.equip')}
    </span>
  );
}
