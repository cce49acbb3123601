import type { KeyboardEvent } from 'react';

/** What people type a line into; a search and a choice from a list have an Enter of their own. */
const LINE =
  'input:not([type="checkbox"], [type="radio"], [type="file"], [type="search"], [role="combobox"])';
const DIALOG = '[role="dialog"]';

/** Whether a key confirms a form: Enter in one of its lines, not in the cell of a list or in a dialog that lies in it. */
export function isConfirmKey(event: KeyboardEvent): boolean {
  const { target, currentTarget } = event;
  if (event.key !== 'Enter' || event.repeat || event.nativeEvent.isComposing) return false;
  if (event.defaultPrevented || !(target instanceof Element) || !target.matches(LINE)) return false;
  return !target.closest('table') && target.closest(DIALOG) === currentTarget.closest(DIALOG);
}
