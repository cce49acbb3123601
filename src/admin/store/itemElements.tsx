/*
 * Describes the form for a store item as data: `itemElements` lists its fields under two tabs, one
 * for the item itself and one for how this store sells it. Where a setting depends on the form's
 * current values or on loaded records, `useProps` names a hook that works it out, and `check`
 * holds rules that go beyond a single setting. Entries with a `component` show notes instead of
 * fields. The value of `itemType` decides, through `prerequisites`, which fields apply to avatar
 * items and which to products.
 */
import { type ReactNode, useMemo } from 'react';
import { useWatch } from 'react-hook-form';
import { safeAddress } from '~/core/addresses/addresses';
import { appConfig } from '~/core/config';
import { selectResults } from '~/core/store/entities';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import type { FormElement } from '../kit/form/elements';
import type { StoreItemValues } from './StoreItemFormNewOrEdit';
import { PRODUCTS } from './storeRecords';

/**
 * Ready-made pictures for a miniature; `useThumb` offers them for products only.
 */
const PRODUCT_PICTURES = ['day_off.png', 'movie_ticket.png', 'vale_presente.png'].map((filename) => ({
  path: '_system/storeitems',
  filename,
}));

/**
 * The hooks below take these values by position, so the order of the names matters: a new name
 * belongs at the end, or each destructuring has to change with it.
 */
const useItem = () =>
  useWatch<StoreItemValues, ['item_id', 'is_standard_system_item', 'itemType', 'key']>({
    name: ['item_id', 'is_standard_system_item', 'itemType', 'key'],
  });

/** Disables a field for items that the platform provides, because companies can't change them. */
function useFixed() {
  const [, disabled] = useItem();
  return useMemo(() => ({ disabled }), [disabled]);
}

/** Disables the choice of the item's type once the item is stored. */
function useType() {
  // An item without an id is new, so its type is still open, unless the platform provides it. The
  // type decides which other fields apply, such as the sprite or the stock.
  const [id, isStandard] = useItem();
  return useMemo(() => ({ disabled: isStandard || id !== undefined }), [id, isStandard]);
}

/**
 * Options for the part of the avatar to which the item belongs, including a stored part that the service no
 * longer lists.
 */
function useCategories() {
  const [, disabled] = useItem();
  const stored = useWatch<StoreItemValues, 'category_id'>({ name: 'category_id' });
  const categories = useAppSelector((state) => selectResults(state, 'storeItemCategories'));
  // A stored category that is missing from the loaded ones gets an option of its own, labelled
  // with its id, so that the select can still show it. With nothing stored, `isKnown` is true and
  // no option is added.
  return useMemo(() => {
    const options = categories.map(({ category_id, name }) => ({ value: category_id, label: name }));
    const isKnown = !stored || options.some(({ value }) => value === stored);
    return {
      disabled,
      options: [
        { value: '', label: 'vyx.admin.all.Select' },
        ...options,
        ...(isKnown ? [] : [{ value: stored, label: stored }]),
      ],
    };
  }, [categories, stored, disabled]);
}

/** Files are named after the item, because avatars find its pictures by that name. */
function useThumb() {
  const [, disabled, type, key] = useItem();
  // A key of `item_a` gives `item_a_thumb.png`. For avatar items the spread of `false` adds
  // nothing, so they get no templates.
  return useMemo(() => {
    const filename = `${key}_thumb.png`;
    const templates = { templateLibraryFiles: PRODUCT_PICTURES, forcedSharedLibraryFileName: filename };
    return { disabled, filename, ...(type === PRODUCTS && templates) };
  }, [disabled, type, key]);
}

/**
 * The sprite shares the key with the miniature but lacks `_thumb`, as in `item_a.png`, so the two
 * files don't replace each other.
 */
function useSprite() {
  const [, disabled, , key] = useItem();
  return useMemo(() => ({ disabled, filename: `${key}.png` }), [disabled, key]);
}

/**
 * Returns no `disabled`, unlike the hooks above: an item of the platform may still be moved to
 * another tab.
 */
function useTabs() {
  const tabs = useAppSelector((state) => selectResults(state, 'storeTabs'));
  return useMemo(
    () => ({
      options: [
        { value: '', label: 'vyx.admin.all.Select' },
        ...tabs.map(({ avatar_store_tab_id, name }) => ({ value: avatar_store_tab_id, label: name })),
      ],
    }),
    [tabs],
  );
}

const Note = ({ type, children }: { type?: 'warning'; children: ReactNode }) => (
  <div className="FormEngine__Field">
    <MessageAlert type={type}>{children}</MessageAlert>
  </div>
);

/** Warns that changes to the item also apply in other environments. */
function UsedElsewhere() {
  const t = useTranslate();
  // Comes with the item's values and isn't edited in this form; a missing or zero value shows no
  // warning.
  const uses = useWatch<StoreItemValues, 'otherUses'>({ name: 'otherUses' });
  if (!uses) return null;
  return (
    <Note type="warning">
      <strong>{t('vyx.admin.ThisItemIsUsedInOtherCompetition')}</strong>{' '}
      {t('vyx.admin.ThisItemIsUsedInOtherCompetitionHelp')}
    </Note>
  );
}

/** Links to an article on how to draw a sprite. */
function SpriteArticle() {
  const t = useTranslate();
  const type = useWatch<StoreItemValues, 'itemType'>({ name: 'itemType' });
  // The address is configurable, so the note is left out if there is none to link to. Products
  // have no sprite field, so they don't get it either.
  const address = safeAddress(appConfig().spriteArticleAddress);
  if (!address || type === PRODUCTS) return null;
  return (
    <Note>
      {t('vyx.admin.WatchtutorialCreateSprite')}{' '}
      <a href={address} target="_blank" rel="noopener noreferrer">
        {t('vyx.admin.ClickingHere')}
      </a>
    </Note>
  );
}

/**
 * The counterpart of `UsedElsewhere`: it opens the tab whose values belong to this store's copy of
 * the item.
 */
function OfThisEnvironment() {
  const t = useTranslate();
  return <Note>{t('vyx.admin.ChangesInformationBelowWillOnlyBeReflectedInThisCompetition')}</Note>;
}

/**
 * Shared by the miniature and the sprite. Both spread it first, so settings that follow in an
 * entry win. `as const` keeps `type` and the formats as literal types, which a list of form
 * elements can be checked against.
 */
const PICTURE = {
  type: 'InputMediaLibrary',
  path: 'items/store',
  extensions: ['png'],
  convertToFormat: 'png',
  showFullUrl: true,
  hideInput: true,
  hideClear: true,
  previewWidth: 95,
  previewHeight: 95,
  required: true,
} as const;

/**
 * Conditions for `prerequisites`: stock, limit per user and purchase notice apply to products,
 * category and sprite to avatar items.
 */
const ofProducts = [{ field: 'itemType' as const, value: PRODUCTS as typeof PRODUCTS }];
const ofAvatars = [{ field: 'itemType' as const, value: 'avatar' as const }];

/**
 * The fields in the `item` tab are locked for items of the platform, each through its `useProps`
 * hook. Those in `attributes` have no such lock, so a store can still set its own price, tab and
 * visibility.
 */
export const itemElements: FormElement<StoreItemValues, 'item' | 'attributes'>[] = [
  { tab: 'item', component: UsedElsewhere },
  {
    tab: 'item',
    type: 'InputTextLanguage',
    name: 'labels',
    label: 'vyx.admin.Name',
    required: true,
    maxLength: 100,
    useProps: useFixed,
    // The value is an object with a text per language, so whether it is filled in must be judged
    // by the texts. One language is enough, but spaces alone don't count.
    check: ({ labels }) =>
      labels.languages.some(({ text }) => text.trim())
        ? undefined
        : 'vyx.admin.FormEngine.MessageAlertRequired',
  },
  {
    tab: 'item',
    type: 'Select',
    name: 'itemType',
    label: 'vyx.admin.Type',
    options: [
      { value: 'avatar', label: 'Avatar' },
      { value: PRODUCTS, label: 'vyx.admin.Products' },
    ],
    useProps: useType,
    gridSize: 50,
  },
  {
    tab: 'item',
    type: 'Select',
    name: 'available_in_id',
    label: 'vyx.store.availableIn',
    options: [
      { value: 'todos', label: 'vyx.store.availableIn.all' },
      { value: 'loja', label: 'vyx.store.availableIn.itemShop' },
      { value: 'conquista', label: 'vyx.store.availableIn.achievement' },
    ],
    useProps: useFixed,
    gridSize: 50,
  },
  {
    tab: 'item',
    type: 'Select',
    name: 'category_id',
    label: 'vyx.admin.Category',
    options: [],
    useProps: useCategories,
    required: true,
    prerequisites: ofAvatars,
  },
  {
    ...PICTURE,
    tab: 'item',
    name: 'thumb_url',
    label: 'vyx.admin.Miniature',
    help: 'vyx.admin.MiniatureHelp',
    initialFile: 'initialValueThumb_thumb.png',
    useProps: useThumb,
  },
  {
    ...PICTURE,
    tab: 'item',
    name: 'image_url',
    label: 'Sprite',
    help: 'vyx.admin.SpriteHelp',
    initialFile: 'initialValueImage.png',
    useProps: useSprite,
    prerequisites: ofAvatars,
  },
  { tab: 'item', component: SpriteArticle },
  { tab: 'attributes', component: OfThisEnvironment },
  {
    tab: 'attributes',
    type: 'Select',
    name: 'tabId',
    label: 'vyx.admin.ShowInTab',
    options: [],
    useProps: useTabs,
    required: true,
    gridSize: 50,
  },
  {
    tab: 'attributes',
    type: 'InputNumber',
    name: 'coins',
    label: 'vyx.admin.Coins',
    min: 0,
    isWhole: true,
    required: true,
    gridSize: 50,
  },
  {
    tab: 'attributes',
    type: 'InputNumber',
    name: 'quantity_in_stock',
    label: 'vyx.admin.QuantityInStock',
    help: 'vyx.admin.StoreItemForm.StockHelp',
    min: 0,
    isWhole: true,
    prerequisites: ofProducts,
    // The stock may equal the number sold but not fall below it: with 2 sold, 1 is refused and 2
    // passes. Null means that no stock is set and must be ruled out first, because JavaScript
    // treats `null < 2` as true.
    check: ({ quantity_in_stock: stock, total_of_purchases: sold }) =>
      stock !== null && stock < sold ? 'vyx.store.stock' : undefined,
    gridSize: 50,
  },
  {
    tab: 'attributes',
    type: 'InputNumber',
    name: 'max_amount_per_user',
    label: 'vyx.admin.MaximumpurchasePerUser',
    min: 1,
    isWhole: true,
    prerequisites: ofProducts,
    gridSize: 50,
  },
  {
    tab: 'attributes',
    type: 'ToggleSwitch',
    name: 'status',
    label: 'vyx.admin.DisplayItem',
    help: 'vyx.admin.DisplayItemHelp',
  },
  {
    tab: 'attributes',
    type: 'ToggleSwitch',
    name: 'send_email_to_the_admin_after_purchase',
    label: 'vyx.admin.EnableNotificationWhenPurchaseIsMade',
    help: 'vyx.admin.EnableNotificationWhenPurchaseIsMadeHelp',
    prerequisites: ofProducts,
  },
];
