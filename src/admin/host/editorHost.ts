import { createContext, useContext } from 'react';
import type { OpenWork } from '~/shell/leaving/heldWork';

export interface OpenForm extends OpenWork {
  /** checks and saves everything; resolves to false when something is wrong or could not be saved */
  submit: () => Promise<boolean>;
}

/**
 * What the frame around an administration screen does for it. Whatever leads away asks first while work would be lost, such
 * as what a save of the form does not take; links inside the form save it.
 */
export interface EditorHost {
  /**
   * Puts a form in front of those beneath it: Confirm speaks to it, and not again before it has answered. The result
   * takes it away again.
   */
  openForm: (form: OpenForm) => () => void;
  /** The same for work that Confirm does not save, such as a dialog's. */
  openWork: (work: OpenWork) => () => void;
  /** Leaves, as after a save: to the screen that opened this one, else back to the page. */
  goBack: () => void;
  /**
   * Leads on to another screen in the place of this one: Back must not lead into a form that has done its work. A screen
   * that lies right behind comes back as it was left.
   */
  openInstead: (address: string) => void;
  /** Closes the administration over the page. */
  close: () => void;
}

export const EditorHostContext = createContext<EditorHost | undefined>(undefined);

export function useEditorHost(): EditorHost {
  const host = useContext(EditorHostContext);
  if (!host) throw new Error('An administration screen stands in its host.');
  return host;
}
