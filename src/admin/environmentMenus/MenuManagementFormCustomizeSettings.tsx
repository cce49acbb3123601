/*
 * Edits the attributes of one menu entry in the dialog's own state and hands them over on
 * confirming; until then the form around it knows nothing of the changes. The fields start from
 * the stored attributes with defaults filled in, and every change goes through `set`, which keeps
 * all values as texts. Group and type decide which fields appear. The dialog must be rendered
 * inside the menu form, from which it reads the environment's id.
 */
import { isEqual } from 'es-toolkit';
import { useState } from 'react';
import { useFormContext } from 'react-hook-form';
import { useTranslate } from '~/core/translation/translate';
import type { MenuGroupId } from '~/data/menus';
import { Checkbox } from '~/shell/ui/inputs/Checkbox';
import { InputAddress } from '~/shell/ui/inputs/InputAddress';
import { InputColor } from '~/shell/ui/inputs/InputColor';
import { InputNumber } from '~/shell/ui/inputs/InputNumber';
import { RadioGroup } from '~/shell/ui/inputs/RadioGroup';
import { InputMediaLibrary } from '../kit/fields/InputMediaLibrary';
import { addressFault } from '../kit/form/limits';
import { requiredValidator } from '../kit/form/requiredValidator';
import { WorkDialog } from '../kit/host/WorkDialog';
import { MenuItemPreview } from './MenuItemPreview';
import { type EditedItem, type ItemAttributes, isOwnEntry, shownAttributes } from './menuItems';
import { useItemName } from './useItemName';

/**
 * The keys are the stored values of the `type` attribute, and their order is that of the radio
 * buttons. "none" and "theme" have no further fields of their own here.
 */
const TYPES = {
  none: 'vyx.admin.MenuItem.TextOnly',
  theme: 'vyx.admin.MenuItem.ThemePicture',
  image: 'vyx.admin.MenuItem.OwnPicture',
  solid: 'vyx.admin.MenuItem.Solid',
  gradient: 'vyx.admin.MenuItem.Gradient',
};

/** The colour fields for each type of look. */
const COLORS: Record<string, Record<string, string>> = {
  solid: { colorText: 'vyx.admin.MenuItem.TextColor', color: 'vyx.admin.MenuItem.MainColor' },
  gradient: {
    gradientText: 'vyx.admin.MenuItem.TextColor',
    gradient1: 'vyx.admin.MenuItem.MainColor',
    gradient2: 'vyx.admin.MenuItem.SecondColor',
  },
};
/**
 * The keys are names of attributes; their fields show for the type "image" only.
 */
const SIZES = { width: 'vyx.admin.MenuItem.Width', height: 'vyx.admin.MenuItem.Height' };

interface CustomizeSettingsProps {
  item: EditedItem;
  group: MenuGroupId;
  /**
   * Gets the full set of attributes, including defaults that were never stored, not only the
   * changed ones.
   */
  onConfirm: (attributes: ItemAttributes) => void;
  onClose: () => void;
}

/** Edits the look and the place of a menu entry, and the address of a company's own entry. */
export function MenuManagementFormCustomizeSettings(props: CustomizeSettingsProps) {
  const { item, group, onConfirm, onClose } = props;
  const t = useTranslate();
  const nameOf = useItemName();
  const competitionId: string = useFormContext().getValues('competition_id');
  // Has no setter on purpose: it stays as it was at the start, so that there is something to
  // compare the edits with. Missing and empty values are filled in: `{ type: 'solid', color: '' }`
  // opens with the type "solid" and the colour "333333", while an entry without a type opens with
  // "theme".
  const [opened] = useState(() => shownAttributes(item.attributes));
  const [edited, setEdited] = useState(opened);
  // Becomes true with the first press on Confirm, so that an empty address isn't marked as a fault
  // as soon as the dialog opens.
  const [isChecked, setIsChecked] = useState(false);
  // Entries of the app's menu have no look to edit: type, picture, size, colours and preview are
  // left out. The order remains, and the address for a company's own entry.
  const isOfApp = group === 'bottom_menu_app';
  const isOwn = isOwnEntry(item);
  const { type = '', externalLinkUrl = '' } = edited;

  // Makes the change handler for one attribute. Attributes are texts, so `true` becomes "true",
  // which is what the checkbox compares with, and null or undefined becomes an empty text.
  // Building on `before` keeps changes that follow each other before the next render.
  const set = (name: string) => (value: unknown) =>
    setEdited((before) => ({ ...before, [name]: String(value ?? '') }));
  // A missing address is reported before a malformed one. Other entries have no address field, so
  // a fault in theirs would block Confirm with nothing on screen to correct.
  const fault = isOwn ? (requiredValidator(externalLinkUrl) ?? addressFault(externalLinkUrl, {})) : undefined;
  function confirm() {
    // Comes before the test for a fault, since the message under the address field shows only once
    // this is set.
    setIsChecked(true);
    // With a fault nothing is handed over and the dialog stays open. Without one, closing it is up
    // to the owner's `onConfirm`; `onClose` isn't called here.
    if (!fault) onConfirm(edited);
  }

  // `hasChanges` compares by content, because `set` makes a new object each time. Typing a value
  // and then restoring it counts as no change.
  return (
    <WorkDialog
      title={`${t('vyx.admin.MenuItem.Title')} ${nameOf(item)}`}
      hasChanges={!isEqual(edited, opened)}
      onClose={onClose}
      onConfirm={confirm}
    >
      <div className="MenuManagementFormCustomizeSettings">
        {!isOfApp && (
          <RadioGroup
            name="type"
            label={t('vyx.admin.MenuItem.Type')}
            value={type}
            options={Object.entries(TYPES).map(([value, label]) => ({
              value,
              label: t(label),
              help:
                value === 'image'
                  ? t(group === 'top_menu' ? 'vyx.admin.MenuItem.SizeAtTop' : 'vyx.admin.MenuItem.SizeAtSide')
                  : undefined,
            }))}
            onChange={({ target }) => set('type')(target.value)}
          />
        )}
        {!isOfApp && type === 'image' && (
          <>
            <InputMediaLibrary
              customClass="MenuManagementFormCustomizeSettings__MediaLibrary"
              label={t('vyx.admin.MenuItem.Picture')}
              path={`menuItems/competition${competitionId}`}
              called={`menu_item_${item.menu_item_id}`}
              extensions={['jpeg', 'jpg', 'png', 'bmp']}
              showFullUrl
              hideInput
              previewWidth={55}
              previewHeight={55}
              value={edited.url}
              onChange={set('url')}
            />
            <div className="MenuManagementFormCustomizeSettings__row">
              {Object.entries(SIZES).map(([name, label]) => (
                <InputNumber
                  key={name}
                  name={name}
                  label={t(label)}
                  min={1}
                  isWhole
                  value={edited[name]}
                  onChange={({ target }) => set(name)(target.value)}
                />
              ))}
            </div>
          </>
        )}
        {!isOfApp && COLORS[type] && (
          <div className="MenuManagementFormCustomizeSettings__row">
            {Object.entries(COLORS[type]).map(([name, label]) => (
              <InputColor
                key={name}
                name={name}
                customClass={type === 'solid' ? 'MenuManagementformCustomizeSettings__InputColor' : undefined}
                label={t(label)}
                value={edited[name]}
                onChange={(_, color) => set(name)(color.value)}
              />
            ))}
          </div>
        )}
        <InputNumber
          name="order"
          label={t('vyx.admin.MenuItem.Order')}
          value={edited.order}
          onChange={({ target }) => set('order')(target.value)}
        />
        {isOwn && (
          <>
            <InputAddress
              name="externalLinkUrl"
              label={t('vyx.admin.MenuItem.Address')}
              help={t('vyx.admin.MenuItem.AddressHelp')}
              required
              value={externalLinkUrl}
              meta={{ touched: isChecked, error: fault && t(fault) }}
              onChange={({ target }) => set('externalLinkUrl')(target.value)}
            />
            <Checkbox
              name="openExternalLinkOnNewTab"
              label={t('vyx.admin.MenuItem.NewTab')}
              checked={edited.openExternalLinkOnNewTab === 'true'}
              onChange={({ target }) => set('openExternalLinkOnNewTab')(target.checked)}
            />
          </>
        )}
        {!isOfApp && type !== 'none' && <MenuItemPreview {...{ item, group }} attributes={edited} />}
      </div>
    </WorkDialog>
  );
}
