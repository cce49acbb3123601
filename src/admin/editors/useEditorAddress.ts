import { useMemo } from 'react';
import { useLocation } from 'react-router';
import { getQuerystringByKey } from '~/core/addresses';
import { querystringToFilter } from '~/shell/useEditorRoute';

/** What the address tells an editor whose records have this parameter. A new one has no id, whatever is named there. */
export function useEditorAddress(param: string) {
  const location = useLocation();
  const { search } = location;
  const command = getQuerystringByKey(location, 'editor') ?? '';
  const isNew = command.includes('/add');
  const address = useMemo(
    () => querystringToFilter(search, isNew ? [param] : undefined),
    [search, isNew, param],
  );
  return { address, command, isNew, id: address[param] };
}
