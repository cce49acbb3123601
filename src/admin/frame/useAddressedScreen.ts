import { useEffect, useState } from 'react';
import { useLocation } from 'react-router';
import { getQuerystringByKey } from '~/core/addresses/addresses';
import type { EditorCommand } from '~/data/editorCommands';
import { screens, views } from '../screens';

const isScreen = (command: string | null): command is EditorCommand =>
  command !== null && Object.hasOwn(screens, command);

/**
 * The administration screen that the page's address names. Some names belong to a dialog within a screen:
 * `views` tells which screen. An unknown name leaves the open screen as it is.
 */
export function useAddressedScreen(): EditorCommand | undefined {
  const command = getQuerystringByKey(useLocation(), 'editor');
  const [shown, setShown] = useState<EditorCommand>();
  const next = isScreen(command) ? command : command ? (views[command] ?? shown) : undefined;
  if (next !== shown) setShown(next);

  useEffect(() => {
    if (command && !isScreen(command) && !views[command]) {
      console.warn(`[getComponentFromCmd] Cannot recognize cmd "${command}"`);
    }
  }, [command]);
  return next;
}
