import { useAppSelector } from '~/core/store/store';
import type { EditorModeState } from '~/core/store/ui';
import { selectEditorModePosition, selectIsEditorModeEnabled } from '~/core/user/editorMode';
import { useIsWindowUpTo } from './WindowSizeProvider';

/** Largest window width at which the administration's bar is always at the top. */
const TOP_MAX_WIDTH = 1023;

export const useCanBarBeAtSide = () => !useIsWindowUpTo(TOP_MAX_WIDTH);

/** Current place of the administration's bar; undefined while it is off. */
export function useEditorBarPosition(): EditorModeState['position'] | undefined {
  const isEditing = useAppSelector(selectIsEditorModeEnabled);
  const position = useAppSelector(selectEditorModePosition);
  const canBeAtSide = useCanBarBeAtSide();
  if (!isEditing) return;
  return position === 'side' && canBeAtSide ? 'side' : 'top';
}
