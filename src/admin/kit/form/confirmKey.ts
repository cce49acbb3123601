import type { KeyboardEvent } from 'react';

/** Matches single-line inputs, but not searches and selects, which use Enter for themselves. */
const LINE =
  'input:not([type="checkbox"], [type="radio"], [type="file"], [type="search"], [role="combobox"])';
const DIALOG = '[role="dialog"]';

/**
 * Whether a key press confirms the form: Enter in a single-line input, except in a table or in a dialog
 * opened from the form.
 */
export function isConfirmKey(event: KeyboardEvent): boolean {
  const { target, currentTarget } = event;
  if (event.key !== 'Enter' || event.repeat || event.nativeEvent.isComposing) return false;
  if (event.defaultPrevented || !(target instanceof Element) || !target.matches(LINE)) return false;
  return !target.closest('table') && target.closest(DIALOG) === currentTarget.closest(DIALOG);
}
