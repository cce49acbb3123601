import { useCallback } from 'react';
import { useLocation, useNavigate } from 'react-router';

export type EditorParams = Record<string, string | number | boolean | null | undefined>;

/** The query that opens an administration screen over the page; parameters without a value are left out, 0 among them. */
export function editorQuery(command: string, params: EditorParams = {}): string {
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
    (command: string, params?: EditorParams) => navigate(pathname + editorQuery(command, params)),
    [pathname, navigate],
  );
}
