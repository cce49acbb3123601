import { useEffect, useState } from 'react';
import type { FieldErrors } from 'react-hook-form';
import { get } from 'react-hook-form';
import { useLocation } from 'react-router';
import { getQuerystringByKey } from '~/core/addresses';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { addPersistedEditorTabs, selectPersistedEditorTab } from '~/core/store/ui';
import type { AnyElement, FormTab } from './elements';

/** The tabs of a form in the order of their first elements, and the one that is open. It is open again on the way back. */
export function useFormTabs(elements: AnyElement[], tabs: Record<string, FormTab>) {
  const dispatch = useAppDispatch();
  const location = useLocation();
  const { search } = location;
  const names = [...new Set(elements.flatMap(({ tab }) => tab ?? []))];
  const shown = names.filter((name) => tabs[name]?.visible !== false);

  const remembered = useAppSelector((state) => selectPersistedEditorTab(state, search));
  const [active, setActive] = useState(() =>
    String(remembered ?? getQuerystringByKey(location, 'activeTab')),
  );
  useEffect(() => {
    if (shown.includes(active)) dispatch(addPersistedEditorTabs({ search, tab: active }));
  });

  return {
    shown,
    /** counted from 1 */
    activeTab: Math.max(0, shown.indexOf(active)) + 1,
    openTab: (tab: number) => setActive(shown[tab - 1] ?? ''),
    openFirstError(errors: FieldErrors) {
      const wrong = elements.find((element) => 'name' in element && get(errors, element.name));
      if (wrong?.tab) setActive(wrong.tab);
    },
  };
}
