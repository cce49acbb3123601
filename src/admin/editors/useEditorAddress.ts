import { useMemo } from 'react';
import { useLocation } from 'react-router';
import { getQuerystringByKey } from '~/core/addresses';
import type { EditorParam } from '~/data/editorParams';
import { querystringToFilter } from '~/shell/useEditorRoute';

/**
 * What the address tells an editor whose records have this parameter, if it has several to choose from. A new one has no
 * id, whatever is named there.
 */
export function useEditorAddress(param?: EditorParam) {
  const location = useLocation();
  const { search } = location;
  const command = getQuerystringByKey(location, 'editor') ?? '';
  // The store's one screen tells it beside its name.
  const isNew = command.includes('/add') || getQuerystringByKey(location, 'storeItemAction') === 'new';
  const address = useMemo(
    () => querystringToFilter(search, isNew && param ? [param] : undefined),
    [search, isNew, param],
  );
  const id = param && address[param];
  return { address, command, isNew, id, isNothingChosen: param !== undefined && !isNew && !id };
}
