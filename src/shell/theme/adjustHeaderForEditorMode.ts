import type { EditorModeState } from '~/core/store/ui';

const EDITOR_BAR_HEIGHT = '65px';

/** Moves the headers below the editor bar while it lies across the top of the page. */
export function adjustHeaderForEditorMode(
  isEnabled: boolean,
  position: EditorModeState['position'] | undefined,
) {
  const isOnTop = isEnabled && position !== 'side';
  document.documentElement.style.setProperty('--editor-bar-height', isOnTop ? EDITOR_BAR_HEIGHT : '0px');
}
