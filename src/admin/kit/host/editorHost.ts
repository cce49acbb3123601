import { createContext, useContext } from 'react';
import type { OpenWork } from '~/shell/leaving/heldWork';

export interface OpenForm extends OpenWork {
  /** checks and saves the form; resolves to false if a value is wrong or the save fails */
  submit: () => Promise<boolean>;
}

/**
 * Functions that the frame around an administration screen offers to the screen. Every way out asks first
 * while unsaved work would be lost.
 */
export interface EditorHost {
  /** Makes `form` the one that Confirm submits, until the returned function is called. */
  openForm: (form: OpenForm) => () => void;
  /**
   * Registers unsaved work that the screen's Confirm button does not save, such as text typed in a dialog
   * over the screen. The returned function ends the registration.
   */
  openWork: (work: OpenWork) => () => void;
  /** Disables Confirm until the returned function is called. */
  blockConfirm: () => () => void;
  /** Goes back to the screen that opened this one. If there is none, closes the administration. */
  goBack: () => void;
  /**
   * Opens another screen in place of this one, so that Back does not return to a finished form. If people
   * came from the other screen, goes back to it.
   */
  openInstead: (address: string) => void;
  /** Closes the administration. */
  close: () => void;
}

export const EditorHostContext = createContext<EditorHost | undefined>(undefined);

export function useEditorHost(): EditorHost {
  const host = useContext(EditorHostContext);
  if (!host) throw new Error('An administration screen stands in its host.');
  return host;
}
