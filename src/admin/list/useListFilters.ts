import { pickBy } from 'es-toolkit';
import { useMemo } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { getQuerystringByKey } from '~/core/addresses';
import type { EditorCommand } from '~/data/editorCommands';
import { editorQuery, querystringToFilter } from '~/shell/useEditorRoute';
import { useEntryState } from '../host/useEntryState';
import { placesOf } from '../places';

/** What a list is narrowed down to, by the names of the address's parameters. */
export type ListFilters = Record<string, string>;

const isId = (name: string) => /id$/i.test(name);
/** The records that an address names. */
export const idsOf = (filters: ListFilters): ListFilters =>
  Object.fromEntries(Object.entries(filters).filter(([name]) => isId(name)));

/**
 * The filters of a list, which comes back as it was left. On its own screen they stand in the address. A list inside
 * another screen is narrowed down to the record that is open there, by the address or as the screen itself knows it.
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

  /** An empty value takes a filter away. */
  function changeFilters(change: ListFilters) {
    // In the place of the last ones: Back leads to where the list was opened.
    if (isOwnScreen) {
      navigate(pathname + editorQuery(command, { ...filters, ...change }), { replace: true });
      return;
    }
    setInPlace(pickBy({ ...inPlace, ...change }, Boolean) as ListFilters);
  }
  return { filters, changeFilters };
}
