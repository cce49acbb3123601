import { useLocation } from 'react-router';
import { useAppSelector } from '~/core/store/store';
import type { EditorModeState } from '~/core/store/ui';
import { selectEditorModePosition, selectIsEditorModeEnabled } from '~/core/user/editorMode';
import { isPublicPage } from '../routes/publicRoutes';
import { useIsWindowUpTo } from './WindowSizeProvider';

/** Largest window width at which the administration's bar is always at the top. */
const TOP_MAX_WIDTH = 1023;

export const useCanBarBeAtSide = () => !useIsWindowUpTo(TOP_MAX_WIDTH);

/**
 * Current place of the administration's bar; undefined while it is off. Public pages have none: they may use
 * another company's style sheet, which could read the names in the administration's lists.
 */
export function useEditorBarPosition(): EditorModeState['position'] | undefined {
  const isEditing = useAppSelector(selectIsEditorModeEnabled);
  const position = useAppSelector(selectEditorModePosition);
  const canBeAtSide = useCanBarBeAtSide();
  const { pathname } = useLocation();
  if (!isEditing || isPublicPage(pathname)) return;
  return position === 'side' && canBeAtSide ? 'side' : 'top';
}
