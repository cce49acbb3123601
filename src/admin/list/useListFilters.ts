import { useMemo, useState } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { getQuerystringByKey } from '~/core/addresses';
import type { EditorCommand } from '~/data/editorCommands';
import { editorQuery, querystringToFilter } from '~/shell/useEditorRoute';
import { placesOf } from '../places';

/** What a list is narrowed down to, by the names of the address's parameters. */
export type ListFilters = Record<string, string>;

const isId = (name: string) => /id$/i.test(name);
/** The records that an address names. */
export const idsOf = (filters: ListFilters): ListFilters =>
  Object.fromEntries(Object.entries(filters).filter(([name]) => isId(name)));

/**
 * The filters of a list. On its own screen they stand in the address, so that it comes back as it was left; a list
 * inside another screen keeps them to itself, and starts with the record that is open there.
 */
export function useListFilters(command: EditorCommand) {
  const navigate = useNavigate();
  const location = useLocation();
  const { pathname, search } = location;
  const screen = getQuerystringByKey(location, 'editor') ?? '';
  const isOwnScreen = screen === command;
  const [inPlace, setInPlace] = useState<ListFilters>({});

  const filters = useMemo(() => {
    const addressed = querystringToFilter(search);
    return isOwnScreen ? addressed : { ...placesOf(screen, idsOf(addressed)), ...inPlace };
  }, [search, screen, isOwnScreen, inPlace]);

  /** An empty value takes a filter away. */
  function changeFilters(change: ListFilters) {
    if (!isOwnScreen) return setInPlace((before) => ({ ...before, ...change }));
    // In the place of the last ones: Back leads to where the list was opened.
    navigate(pathname + editorQuery(command, { ...filters, ...change }), { replace: true });
  }
  return { filters, changeFilters };
}
