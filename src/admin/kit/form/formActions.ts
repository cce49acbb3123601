import { createContext, useContext } from 'react';
import type { FieldValues } from 'react-hook-form';
import type { GoOn } from './useFormSave';

interface FormActions {
  /**
   * Saves any changes, then calls `goOn` with the saved values, such as a new record's id. If the save fails,
   * the form stays open. Links need no such call, because the form saves before each of them.
   */
  saveFirst: (goOn: GoOn<FieldValues>) => void;
  /** does the same as the Confirm button; resolves to whether everything is saved */
  confirm: () => Promise<boolean>;
  /**
   * Delays saves until `work`, such as the upload of a course, has changed the form. If `work` resolves to
   * false, the delayed saves don't run. `isQuiet` is for work that changes nothing in the form: people then
   * read no notice about the delay.
   */
  holdSaves: (work: Promise<boolean>, isQuiet?: boolean) => Promise<boolean>;
  /** Puts values into the form that the service has stored already, so that they don't count as changes. */
  noteStored: (known: FieldValues) => void;
  /** Returns the values that were saved last, or those with which the form was opened. */
  stored: () => FieldValues;
}

export const FormActionsContext = createContext<FormActions | undefined>(undefined);

export function useFormActions(): FormActions {
  const actions = useContext(FormActionsContext);
  if (!actions) throw new Error('This part stands in a form.');
  return actions;
}
