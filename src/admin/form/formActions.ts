import { createContext, useContext } from 'react';
import type { FieldValues } from 'react-hook-form';
import type { GoOn } from './useFormSave';

interface FormActions {
  /**
   * Saves what was changed and then goes on with the saved values, such as the id of a new record. When something is
   * wrong or cannot be saved, the form stays. Links to other screens do so by themselves.
   */
  saveFirst: (goOn: GoOn<FieldValues>) => void;
  /** what the Confirm button of the frame does; resolves to whether everything is saved */
  confirm: () => Promise<boolean>;
  /**
   * Has saves wait for work that will change the form by itself, such as a course on its way. They take place if it
   * resolves to true, which is handed on.
   */
  holdSaves: (work: Promise<boolean>) => Promise<boolean>;
  /** Puts values into the form that the service has by now, as when a part of it has deleted what they name. */
  noteStored: (known: FieldValues) => void;
}

export const FormActionsContext = createContext<FormActions | undefined>(undefined);

export function useFormActions(): FormActions {
  const actions = useContext(FormActionsContext);
  if (!actions) throw new Error('This part stands in a form.');
  return actions;
}
