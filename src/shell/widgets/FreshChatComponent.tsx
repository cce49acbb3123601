/*
 * Loads the support chat's script after a delay and drives the global object that the script
 * defines, drawing nothing itself. One effect starts the chat and destroys it again when the
 * person, token or side changes. Another only moves it when the editor's layout changes, so that
 * this doesn't restart the chat.
 */
import { useEffect, useEffectEvent } from 'react';
import { appConfig } from '~/core/config';
import { logFailure } from '~/core/log';
import { useAppSelector } from '~/core/store/store';
import { selectEditorModePosition, selectIsEditorModeEnabled } from '~/core/user/editorMode';
import { selectUser } from '~/core/user/user';
import { addScript } from './addScript';

interface ChatOptions {
  token: string;
  cssClass: string;
  /** data about the person, shown to the support staff */
  user?: Record<string, string | number | undefined>;
}

declare global {
  interface Window {
    /** defined by the support chat's script */
    supportChatWidget?: {
      start: (options: ChatOptions) => void;
      /** sets the distance from the window's left edge; undefined restores the chat's usual place */
      place: (left?: number) => void;
      destroy: () => void;
    };
  }
}

interface FreshChatComponentProps {
  token: string;
  isForAdmin: boolean;
  align: 'left' | 'right';
}

/** Delay in milliseconds, so that the page loads first. */
const PATIENCE = 2000;
const SIDE_BAR_WIDTH = 250;

export function FreshChatComponent({ token, isForAdmin, align }: FreshChatComponentProps) {
  const address = appConfig().supportChat?.scriptAddress;
  const { email, name, userId, login, blocked } = useAppSelector(selectUser);
  const isEditing = useAppSelector(selectIsEditorModeEnabled);
  const hasSideBar = useAppSelector(selectEditorModePosition) === 'side';
  const isScreenOpen = useAppSelector((state) => Boolean(state.ui.activeEditorCmd));
  // While editing, a visible side bar gives 250 and an open screen or another bar position gives
  // 0. Outside editing it is undefined, which is not the same as 0: it restores the usual place.
  const offset = isEditing ? (hasSideBar && !isScreenOpen ? SIDE_BAR_WIDTH : 0) : undefined;

  // Reads the values of the latest drawing when the script is ready, so a changed name or offset
  // needn't be a dependency that restarts the chat.
  const start = useEffectEvent(() => {
    window.supportChatWidget?.start({
      token,
      cssClass: `FreshChatComponent--align${align === 'left' ? 'Left' : 'Right'}`,
      user: userId
        ? {
            email,
            first_name: name,
            userId,
            login,
            loginBloqueado: blocked ? 'sim' : 'não',
            Admin: isForAdmin ? 'sim' : 'não',
          }
        : undefined,
    });
    window.supportChatWidget?.place(offset);
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: another person, token or side is another chat
  useEffect(() => {
    if (!address) return;
    let isGone = false;
    const timer = setTimeout(() => {
      // A script request can't be called back after the cleanup, so `isGone` keeps a late one from
      // starting a chat nobody expects.
      addScript(address).then(() => !isGone && start(), logFailure);
    }, PATIENCE);
    return () => {
      isGone = true;
      clearTimeout(timer);
      window.supportChatWidget?.destroy();
    };
  }, [address, token, align, isForAdmin, userId]);

  // Does nothing until the script has defined the object, which is why `start` places the chat as
  // well.
  useEffect(() => window.supportChatWidget?.place(offset), [offset]);
  return null;
}
