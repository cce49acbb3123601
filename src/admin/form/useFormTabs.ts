import { type FieldErrors, get } from 'react-hook-form';
import { useLocation } from 'react-router';
import { getQuerystringByKey } from '~/core/addresses';
import { trackAnalyticsEvent } from '~/core/analytics';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { addPersistedEditorTabs, selectPersistedEditorTab } from '~/core/store/ui';
import { useTranslate } from '~/core/translation/translate';
import { useEntryState } from '../host/useEntryState';
import type { AnyElement, FormTab } from './elements';

function checkedField(element: AnyElement) {
  if ('name' in element) return element.name;
  return 'component' in element ? (element.checks ?? '') : '';
}

interface FormTabsOptions {
  /** all new records have the same address, so none opens on the last one's tab */
  isNew?: boolean;
  /** the analytics event that tells which tab is opened */
  event?: string;
}

/** The tabs of a form in the order of their first elements, and the one that is open. It is open again on the way back. */
export function useFormTabs(
  elements: AnyElement[],
  tabs: Record<string, FormTab>,
  { isNew, event }: FormTabsOptions,
) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const location = useLocation();
  const { search } = location;
  const names = [...new Set(elements.flatMap(({ tab }) => tab ?? []))];
  const shown = names.filter((name) => tabs[name]?.visible !== false);

  const remembered = useAppSelector((state) => (isNew ? undefined : selectPersistedEditorTab(state, search)));
  const [opened = remembered, setActive] = useEntryState<string>('tab');
  // Other screens name the tab by its place among those that are shown.
  const asked = getQuerystringByKey(location, 'activeTab') ?? getQuerystringByKey(location, 'tab');
  const active = opened ?? shown[Number(asked) - 1];

  function open(tab: string | null | undefined) {
    if (!tab || tab === active) return;
    setActive(tab);
    dispatch(addPersistedEditorTabs({ search, tab }));
    if (event) dispatch(trackAnalyticsEvent(event, t(tabs[tab]?.label ?? '')));
  }
  return {
    shown,
    /** counted from 1 */
    activeTab: Math.max(0, shown.indexOf(String(active))) + 1,
    openTab: (tab: number) => open(shown[tab - 1]),
    openFirstError: (errors: FieldErrors) =>
      open(elements.find((element) => get(errors, checkedField(element)))?.tab),
  };
}
