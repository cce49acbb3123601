import { type FieldErrors, get } from 'react-hook-form';
import { useLocation } from 'react-router';
import { getQuerystringByKey } from '~/core/addresses/addresses';
import { trackAnalyticsEvent } from '~/core/statistics/analytics';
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
  /**
   * A new record does not open on the last used tab: all new records have the same address, under which the
   * tab is remembered.
   */
  isNew?: boolean;
  /** analytics event sent when a tab is opened */
  event?: string;
}

/**
 * The form's tabs in the order of their first elements, and the open one, which is remembered for the way
 * back.
 */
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
  // Links from other screens give the tab's name, or its number among the visible ones.
  const asked = getQuerystringByKey(location, 'activeTab') ?? getQuerystringByKey(location, 'tab');
  const active = opened ?? shown[Number(asked) - 1] ?? asked;

  function open(tab: string | null | undefined) {
    if (!tab || tab === active) return;
    setActive(tab);
    dispatch(addPersistedEditorTabs({ search, tab }));
    if (event) dispatch(trackAnalyticsEvent(event, t(tabs[tab]?.label ?? '')));
  }
  return {
    shown,
    activeTab: Math.max(0, shown.indexOf(String(active))) + 1,
    openTab: (tab: number) => open(shown[tab - 1]),
    openFirstError: (errors: FieldErrors) =>
      open(elements.find((element) => get(errors, checkedField(element)))?.tab),
  };
}
