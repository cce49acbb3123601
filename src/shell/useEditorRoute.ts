import { useCallback } from 'react';
import { useLocation, useNavigate } from 'react-router';
import type { EditorCommand } from '~/data/editorCommands';
import type { EditorParam } from '~/data/editorParams';

export type EditorParams = Partial<Record<EditorParam, string | number | boolean | null | undefined>>;

/** The query that opens an administration screen over the page; parameters without a value are left out, 0 among them. */
export function editorQuery(command: EditorCommand, params: EditorParams = {}): string {
  const given = Object.entries(params).filter(([, value]) => value);
  return `?editor=${command}${given.map(([name, value]) => `&${name}=${encodeURIComponent(String(value))}`).join('')}`;
}

/** What the address says beside the screen's name, for the next screen: ids, and the filters of a list. */
export function querystringToFilter(search: string, without: string[] = []): Record<string, string> {
  const named = [...new URLSearchParams(search)];
  return Object.fromEntries(named.filter(([name]) => name !== 'editor' && !without.includes(name)));
}

/** Opens an administration screen over the current page. */
export function useEditorRoute() {
  const { pathname } = useLocation();
  const navigate = useNavigate();
  return useCallback(
    (command: EditorCommand, params?: EditorParams) => navigate(pathname + editorQuery(command, params)),
    [pathname, navigate],
  );
}
