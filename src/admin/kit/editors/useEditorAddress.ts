import { useMemo } from 'react';
import { useLocation } from 'react-router';
import { getQuerystringByKey } from '~/core/addresses/addresses';
import type { EditorParam } from '~/data/editorParams';
import { querystringToFilter } from '~/shell/routes/useEditorRoute';

/**
 * The parameters of an editor's address. `param` names the record's id; the id is ignored for a new record.
 */
export function useEditorAddress(param?: EditorParam) {
  const location = useLocation();
  const { search } = location;
  const command = getQuerystringByKey(location, 'editor') ?? '';
  // The editor for items that learners buy with coins has one command for new and stored items. The parameter
  // `storeItemAction` tells them apart.
  const isNew = command.includes('/add') || getQuerystringByKey(location, 'storeItemAction') === 'new';
  const address = useMemo(
    () => querystringToFilter(search, isNew && param ? [param] : undefined),
    [search, isNew, param],
  );
  const id = param && address[param];
  return { address, command, isNew, id, isNothingChosen: param !== undefined && !isNew && !id };
}
