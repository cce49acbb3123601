import type { KeyboardEvent } from 'react';

/** What people type a line into; choosing from a list has an Enter of its own. */
const LINE = 'input:not([type="checkbox"], [type="radio"], [type="file"], [role="combobox"])';
/** Work of their own: a search there finds, a cell there saves itself. */
const LISTS = '.EditorDefaultList, .Table, .Treeview';

/** Whether a key confirms a form: Enter in a field of its own, not in a list or in a dialog that lies in it. */
export function isConfirmKey(event: KeyboardEvent): boolean {
  const { target, currentTarget } = event;
  if (event.key !== 'Enter' || event.repeat || event.nativeEvent.isComposing) return false;
  if (event.defaultPrevented || !(target instanceof Element) || !target.matches(LINE)) return false;
  const isField = target.closest('.FormEngine__Field') && !target.closest(LISTS);
  const dialog = '[role="dialog"]';
  return Boolean(isField) && target.closest(dialog) === currentTarget.closest(dialog);
}
