import { useAppSelector } from '~/core/store/store';
import type { EditorModeState } from '~/core/store/ui';
import { selectEditorModePosition, selectIsEditorModeEnabled } from '~/core/user/editorMode';
import { useWindowSize, type WindowSize } from './WindowSizeProvider';

/** Least window width, in pixels, at which the administration's bar may be at the side. */
const SIDE_FROM = 1024;

export const canBarBeAtSide = (size?: WindowSize) => (size?.windowWidth ?? 0) >= SIDE_FROM;

/** Current place of the administration's bar; undefined while it is off. */
export function useEditorBarPosition(): EditorModeState['position'] | undefined {
  const isEditing = useAppSelector(selectIsEditorModeEnabled);
  const position = useAppSelector(selectEditorModePosition);
  const size = useWindowSize();
  if (!isEditing) return;
  return position === 'side' && canBarBeAtSide(size) ? 'side' : 'top';
}
