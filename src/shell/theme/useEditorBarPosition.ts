import { selectEditorModePosition, selectIsEditorModeEnabled } from '~/core/editorMode';
import { useAppSelector } from '~/core/store/store';
import type { EditorModeState } from '~/core/store/ui';
import { useWindowSize } from './WindowSizeProvider';

/** Below this width, in pixels, a bar at the side would leave too little of the page. */
const SIDE_FROM = 1024;

/** Where the administration's bar lies now; nothing while it is off. */
export function useEditorBarPosition(): EditorModeState['position'] | undefined {
  const isEditing = useAppSelector(selectIsEditorModeEnabled);
  const position = useAppSelector(selectEditorModePosition);
  const width = useWindowSize()?.windowWidth ?? 0;
  if (!isEditing) return;
  return position === 'side' && width >= SIDE_FROM ? 'side' : 'top';
}
