/*
 * Edits a new or stored tab in a small dialog, with both fields held as text until they are saved.
 * The button and the Enter key lead to the same `confirm`, which checks for missing entries, sends
 * the tab and closes after a success. The stored texts serve as starting values and as the measure
 * for unsaved changes.
 */
import { useState } from 'react';
import { logFailure } from '~/core/log';
import { useAppDispatch } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { findWrongEntry } from '~/shell/ui/inputs/findWrongEntry';
import { InputNumber } from '~/shell/ui/inputs/InputNumber';
import { InputText } from '~/shell/ui/inputs/InputText';
import { isConfirmKey } from '../kit/form/confirmKey';
import { useSaving } from '../kit/host/useSaving';
import { WorkDialog } from '../kit/host/WorkDialog';
import { textInPortuguese } from '../kit/languageTexts';
import type { StoreTab } from './storeRecords';
import { saveStoreTab } from './storeTabSaves';

interface StoreTabFormProps {
  competitionId: string;
  /** a tab without an id is new */
  tab: Partial<StoreTab>;
  onSaved: () => void;
  onClose: () => void;
}

/** Edits the name and the place of a tab in the store. */
export function StoreTabForm({ competitionId, tab, onSaved, onClose }: StoreTabFormProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  // The order is turned into text, so 3 becomes '3' and can be compared directly with what the
  // field holds.
  const stored = { name: textInPortuguese(tab.languages) || (tab.name ?? ''), order: String(tab.order) };
  const [name, setName] = useState(stored.name);
  const [order, setOrder] = useState(stored.order);
  // Error messages stay hidden until the first attempt to confirm, so a new form does not open
  // with complaints.
  const [isChecked, setIsChecked] = useState(false);
  const { isSaving, saving, wait } = useSaving();
  const missing = t('vyx.admin.FormEngine.MessageAlertRequired');
  // Each entry is either the message or false. A name of spaces alone counts as missing.
  const faults = { name: !name.trim() && missing, order: order === '' && missing };

  function confirm() {
    setIsChecked(true);
    // `isChecked` is set before this return, so that the messages appear when a required entry
    // stops the save.
    if (isSaving || faults.name || faults.order) return;
    // A new tab has an undefined id. A name typed as ' Hats ' is sent as 'Hats', and the order '3'
    // as the number 3.
    const changed = { id: tab.avatar_store_tab_id, name: name.trim(), order: Number(order) };
    // `logFailure` is the second argument of `then`, so it receives a failed save and no error
    // thrown by the callbacks. After a failed save the dialog stays open with the typed values.
    wait(
      dispatch(saveStoreTab(competitionId, changed)).then(() => {
        onSaved();
        onClose();
      }, logFailure),
    );
  }
  return (
    <WorkDialog
      small
      title={t(tab.avatar_store_tab_id ? 'vyx.admin.StoreTabForm.Edit' : 'vyx.admin.StoreTabForm.New')}
      hasChanges={name !== stored.name || order !== stored.order}
      saving={saving}
      onClose={onClose}
      onConfirm={confirm}
    >
      {/* biome-ignore lint/a11y/noStaticElementInteractions: Enter confirms in every field of it */}
      <div
        className="FormEngine"
        onKeyDown={(event) => {
          // Other keys pass through untouched, so typing in the fields works as usual.
          if (!isConfirmKey(event)) return;
          event.preventDefault();
          // `currentTarget` is the element around both fields, whichever of them has the focus, so
          // the search for a wrong entry covers the two.
          if (!findWrongEntry(event.currentTarget)) confirm();
        }}
      >
        <InputText
          id="StoreTabForm__name"
          label={t('vyx.admin.StoreTabForm.Name')}
          required
          maxLength={50}
          value={name}
          meta={{ touched: isChecked, error: faults.name }}
          onChange={({ target }) => setName(target.value)}
        />
        <InputNumber
          id="StoreTabForm__order"
          label={t('vyx.admin.StoreTabForm.Order')}
          required
          isWhole
          min={1}
          value={order}
          meta={{ touched: isChecked, error: faults.order }}
          onChange={({ target }) => setOrder(target.value)}
        />
      </div>
    </WorkDialog>
  );
}
