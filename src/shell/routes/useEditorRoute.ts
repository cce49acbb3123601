import { useCallback } from 'react';
import { useLocation, useNavigate } from 'react-router';
import type { EditorCommand } from '~/data/editorCommands';
import type { EditorParam } from '~/data/editorParams';

export type EditorParams = Partial<Record<EditorParam, string | number | boolean | null | undefined>>;

/**
 * Query that opens a screen of the administration over the page. Leaves out parameters with an empty value or
 * 0.
 */
export function editorQuery(command: EditorCommand, params: EditorParams = {}): string {
  const given = Object.entries(params).filter(([, value]) => value);
  return `?editor=${command}${given.map(([name, value]) => `&${name}=${encodeURIComponent(String(value))}`).join('')}`;
}

/** All parameters of the address except the screen's name, to pass them on to the next screen. */
export function querystringToFilter(search: string, without: string[] = []): Record<string, string> {
  const named = [...new URLSearchParams(search)];
  return Object.fromEntries(named.filter(([name]) => name !== 'editor' && !without.includes(name)));
}

export function useEditorRoute() {
  const { pathname } = useLocation();
  const navigate = useNavigate();
  return useCallback(
    (command: EditorCommand, params?: EditorParams) => navigate(pathname + editorQuery(command, params)),
    [pathname, navigate],
  );
}
