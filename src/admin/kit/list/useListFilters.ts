import { pickBy } from 'es-toolkit';
import { useMemo } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { getQuerystringByKey } from '~/core/addresses/addresses';
import type { EditorCommand } from '~/data/editorCommands';
import { editorQuery, querystringToFilter } from '~/shell/routes/useEditorRoute';
import { useEntryState } from '../host/useEntryState';
import { placesOf } from '../places';

/** The filters of a list, named like the parameters of the address. */
export type ListFilters = Record<string, string>;

const isId = (name: string) => /id$/i.test(name);
/** Keeps those filters that are ids of records. */
export const idsOf = (filters: ListFilters): ListFilters =>
  Object.fromEntries(Object.entries(filters).filter(([name]) => isId(name)));

/**
 * Reads and changes a list's filters. A list with a screen to itself keeps them in the address, a list inside
 * another screen in the browser's history entry.
 */
export function useListFilters(command: EditorCommand, within?: ListFilters) {
  const navigate = useNavigate();
  const location = useLocation();
  const { pathname, search } = location;
  const screen = getQuerystringByKey(location, 'editor') ?? '';
  const isOwnScreen = screen === command;
  const [inPlace, setInPlace] = useEntryState<ListFilters>(command);

  const filters = useMemo(() => {
    const addressed = querystringToFilter(search);
    return isOwnScreen ? addressed : { ...placesOf(screen, idsOf(addressed)), ...within, ...inPlace };
  }, [search, screen, isOwnScreen, within, inPlace]);

  /** Changes some filters; an empty value removes one. */
  function changeFilters(change: ListFilters) {
    // Replaces the history entry, so that Back leaves the list instead of undoing filters.
    if (isOwnScreen) {
      navigate(pathname + editorQuery(command, { ...filters, ...change }), { replace: true });
      return;
    }
    setInPlace(pickBy({ ...inPlace, ...change }, Boolean) as ListFilters);
  }
  return { filters, changeFilters };
}
