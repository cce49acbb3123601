/*
 * Chooses which support chat to draw, if any, from the page, the session and the editor mode. The
 * token of an instance setting decides both whether a chat exists and which one it is.
 */
import { isViewportMobile } from '~/core/device/platform';
import { selectInstanceSetting } from '~/core/settings';
import { selectSession } from '~/core/store/auth';
import { type StoreState, useAppSelector } from '~/core/store/store';
import { selectIsEditorModeEnabled } from '~/core/user/editorMode';
import { selectIsAdmin } from '~/core/user/user';
import { FreshChatComponent } from './FreshChatComponent';

const tokenIn = (state: StoreState, setting: 'support_chat_token' | 'support_chat_token_riridoVid') => {
  // A missing setting and a disabled one both give undefined, so callers only test the token.
  const { enabled, value } = selectInstanceSetting(state, setting) ?? {};
  return enabled ? value : undefined;
};

/**
 * Chat with the platform's support. Administrators at work have a different one from learners and visitors.
 */
export function SupportChat({ isSignInPage }: { isSignInPage: boolean }) {
  const isSignedIn = Boolean(useAppSelector(selectSession).userId);
  const isAdmin = useAppSelector(selectIsAdmin);
  const isEditing = useAppSelector(selectIsEditorModeEnabled);
  const adminToken = useAppSelector((state) => tokenIn(state, 'support_chat_token'));
  const learnerToken = useAppSelector((state) => tokenIn(state, 'support_chat_token_riridoVid'));
  const align = isViewportMobile() ? 'left' : 'right';

  // Comes before the session check, because visitors of the sign-in page have no user id yet and
  // would get nothing.
  if (isSignInPage)
    return learnerToken && <FreshChatComponent token={learnerToken} isForAdmin={false} align={align} />;
  if (!isSignedIn) return null;
  // Without an administrator token, somebody who is editing falls through to the learners' chat.
  if (adminToken && isEditing)
    return <FreshChatComponent token={adminToken} isForAdmin={isAdmin} align="left" />;
  return learnerToken && <FreshChatComponent token={learnerToken} isForAdmin={isAdmin} align={align} />;
}
