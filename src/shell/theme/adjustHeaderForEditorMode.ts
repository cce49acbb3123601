import type { EditorModeState } from '~/core/store/ui';

const EDITOR_BAR_HEIGHT = '65px';

/** Moves the page's headers below the administration's bar if the bar is at the top. */
export function adjustHeaderForEditorMode(position: EditorModeState['position'] | undefined) {
  const height = position === 'top' ? EDITOR_BAR_HEIGHT : '0px';
  document.documentElement.style.setProperty('--editor-bar-height', height);
}
