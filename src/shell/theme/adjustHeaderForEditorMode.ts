import type { EditorModeState } from '~/core/store/ui';

const EDITOR_BAR_HEIGHT = '65px';

/** Moves the headers below the editor bar while it lies across the top of the page. */
export function adjustHeaderForEditorMode(position: EditorModeState['position'] | undefined) {
  const height = position === 'top' ? EDITOR_BAR_HEIGHT : '0px';
  document.documentElement.style.setProperty('--editor-bar-height', height);
}
