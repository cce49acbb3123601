/*
 * Shows the tabs that the settings allow and the screen of the current one. The choice lives in
 * the address instead of component state: opening a tab writes `tab` there, and the next render
 * reads it back to find the screen. With a single tab there is no tab list, and the panel drops
 * its tab role and label too.
 */
import { Suspense, useId } from 'react';
import { selectInstanceSettings } from '~/core/settings';
import { useAppSelector } from '~/core/store/store';
import { PageParts } from '~/shell/loading/PageParts';
import { moveFocus } from '~/shell/ui/behaviour/moveFocus';
import { classNames } from '~/shell/ui/display/classNames';
import { Label } from '~/shell/ui/display/Label';
import { CardsSkeleton } from './CardsSkeleton';
import './HomeTabs.css';
import { HOME_TABS } from './homeTabTable';
import { useAddressChoices } from './useAddressChoices';

/**
 * Tabs that the company has enabled. While `enable_my_profile_view` is off, only the tab with environments
 * can show.
 */
function useOfferedTabs() {
  const settings = useAppSelector(selectInstanceSettings);
  const isOpen = settings.enable_my_profile_view?.enabled;
  // Filtering keeps the table's order, which matters because the first tab left is the default.
  return HOME_TABS.filter(
    ({ id, setting }) => settings[setting]?.enabled && (isOpen || id === 'competition'),
  );
}

export function HomeTabs() {
  // Base of the ids that link each tab to the panel and the panel to its current tab, unique even
  // if the component appears twice.
  const panelId = useId();
  const [params, choose] = useAddressChoices();
  const tabs = useOfferedTabs();
  // An address that names no tab, an unknown one or one that is now disabled falls back to the
  // first offered tab. Only an empty list leaves nothing to show.
  const current = tabs.find(({ id }) => id === params.get('tab')) ?? tabs[0];
  if (!current) return null;

  /** Clears the filters, because they belong to the previous tab. */
  const open = (id: string) =>
    id !== current.id && choose({ tab: id, mandatory: undefined, progress: undefined, part: undefined });
  return (
    <div className="HomeMainNew__Content">
      <div className="HomeMainNew__Header">
        {tabs.length > 1 && (
          <div
            className="HomeMainNew__HeaderMenuButtons"
            role="tablist"
            onKeyDown={(event) => {
              const items = Array.from(event.currentTarget.querySelectorAll<HTMLElement>('[role="tab"]'));
              // Clicks the tab that received the focus, so moving with the keyboard also opens it.
              // When `moveFocus` returns nothing, nothing is clicked. Since only the current tab
              // has `tabIndex` 0, the Tab key reaches the list at that tab and the others need
              // this handler.
              moveFocus(event, items, 'horizontal')?.click();
            }}
          >
            {tabs.map(({ id, label }) => {
              const isCurrent = id === current.id;
              return (
                <button
                  key={id}
                  id={`${panelId}-${id}`}
                  type="button"
                  role="tab"
                  className={classNames('button', isCurrent && 'selected')}
                  aria-selected={isCurrent}
                  aria-controls={panelId}
                  tabIndex={isCurrent ? 0 : -1}
                  onClick={() => open(id)}
                >
                  <Label id={label} />
                </button>
              );
            })}
          </div>
        )}
        {tabs.length > 1 && <div className="Row__Divider" />}
        <div
          id={panelId}
          {...(tabs.length > 1 && { role: 'tabpanel', 'aria-labelledby': `${panelId}-${current.id}` })}
        >
          <PageParts>
            <Suspense fallback={<CardsSkeleton />}>
              <current.Screen />
            </Suspense>
          </PageParts>
        </div>
      </div>
    </div>
  );
}
