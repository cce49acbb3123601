import { useLocation, useNavigate } from 'react-router';

type EditorParams = Record<string, string | number | boolean | null | undefined>;

/** The query that opens an administration screen over the page; parameters without a value are left out. */
export function editorQuery(command: string, params: EditorParams = {}): string {
  const given = Object.entries(params).filter(([, value]) => value || value === 0);
  return `?editor=${command}${given.map(([name, value]) => `&${name}=${encodeURIComponent(String(value))}`).join('')}`;
}

/** Opens an administration screen over the current page. */
export function useEditorRoute() {
  const { pathname } = useLocation();
  const navigate = useNavigate();
  return (command: string, params?: EditorParams) => navigate(pathname + editorQuery(command, params));
}
