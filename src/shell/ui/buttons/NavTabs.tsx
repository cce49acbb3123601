/*
 * Draws a row of tabs and one panel for each tab that needs content, and shows the panel whose tab
 * number is active. The number lives in `useActiveTab`, and clicks, arrow keys and a new
 * `activeTab` all change it there. One effect then follows each change: it centres the tab,
 * scrolls the panels to the top and tells the parent.
 */
import {
  Children,
  isValidElement,
  type KeyboardEvent,
  type ReactElement,
  type ReactNode,
  useEffect,
  useEffectEvent,
  useId,
  useRef,
  useState,
} from 'react';
import { logFailure } from '~/core/log';
import { PageParts } from '~/shell/loading/PageParts';
import { moveFocus } from '../behaviour/moveFocus';
import { useHiddenEnds } from '../behaviour/useHiddenEnds';
import { NavItem } from './NavItem';
import type { NavTabProps } from './NavTab';
import './NavTabs.css';
import { RowArrows } from './RowArrows';

interface NavTabsProps {
  /** `NavTab` elements */
  children?: ReactNode;
  /** number of the open tab, from 1; a new number opens another tab */
  activeTab?: number;
  /**
   * Runs after the change is drawn, whatever caused it, but not for the tab that is open at first.
   */
  onTabChange?: (tab: number, previousTab: number) => void;
  isTabExpanded?: boolean;
}

/** Number of the active tab. People choose it, and a new `activeTab` changes it, too. */
function useActiveTab(activeTab: number | undefined) {
  const [active, setActive] = useState(activeTab || 1);
  const [lastInput, setLastInput] = useState(activeTab);
  // Compares with the last input and not with `active`, so that people's choice survives redraws:
  // with `activeTab` 2 and a click on tab 3, the input is still 2 and tab 3 stays open.
  if (activeTab !== lastInput) {
    setLastInput(activeTab);
    // An input that becomes undefined or 0 leaves the current tab open.
    if (activeTab) setActive(activeTab);
  }
  return [active, setActive] as const;
}

/** Scrolls only the row of tabs, not the page. */
function centerActiveTab(header: HTMLElement | null) {
  const tab = header?.querySelector<HTMLElement>('.NavItem--active');
  // Puts the tab's middle at the row's middle: a tab 100 wide at 400 in a row 300 wide gives 400 -
  // (300 - 100) / 2 = 300. The browser limits values beyond either end.
  if (header && tab) header.scrollLeft = tab.offsetLeft - (header.clientWidth - tab.offsetWidth) / 2;
}

/** Tabs with their panels. Hidden panels stay on the page, so that typed texts are kept. */
export function NavTabs({ children, activeTab, onTabChange, isTabExpanded }: NavTabsProps) {
  const id = useId();
  const headerRef = useRef<HTMLDivElement>(null);
  const bodyRef = useRef<HTMLDivElement>(null);
  const [active, setActive] = useActiveTab(activeTab);
  const shown = useRef(active);
  const more = useHiddenEnds(headerRef);

  // An effect event sees the newest `onTabChange` without being a dependency, so a new callback on
  // each draw doesn't run the effect again.
  const showTab = useEffectEvent((tab: number, previousTab: number) => {
    // An error thrown out of an effect would make React remove the tabs, so a failing callback is
    // only logged.
    try {
      bodyRef.current?.scrollTo?.(0, 0);
      onTabChange?.(tab, previousTab);
    } catch (error) {
      logFailure(error);
    }
  });
  useEffect(() => {
    centerActiveTab(headerRef.current);
    const previousTab = shown.current;
    // Equal on the first run, which therefore only centres the tab.
    if (previousTab === active) return;
    shown.current = active;
    showTab(active, previousTab);
  }, [active]);

  // `toArray` gives each child a stable key, which links tab and panel. Invisible tabs and icons
  // stay in the list, so they count in the numbering.
  const tabs = Children.toArray(children).filter((child): child is ReactElement<NavTabProps> =>
    isValidElement(child),
  );
  const bodies = tabs.filter(({ props }) => props.required !== false);
  const panelId = (tab: ReactElement) => `${id}-${tab.key}`;
  // A tab list may only contain tabs. With icons in the row, the entries are ordinary buttons.
  const isTabList = tabs.every(({ props }) => props.navType !== 'icon');

  function handleKey(event: KeyboardEvent<HTMLElement>) {
    const items = Array.from(event.currentTarget.querySelectorAll<HTMLElement>(':scope > [role="tab"]'));
    moveFocus(event, items, 'horizontal')?.click();
  }

  return (
    <div className="NavTabs">
      <RowArrows rowRef={headerRef} more={more} />
      <div
        ref={headerRef}
        data-more={more}
        className={isTabExpanded ? 'NavTabs__header__expanded' : 'NavTabs__header'}
        {...(isTabList && { role: 'tablist', onKeyDown: handleKey })}
      >
        {tabs.map((tab, index) => {
          // `inputs` is spread after the defaults, so a tab's own `id`, `testId` or `clickHandler`
          // replaces them, whereas `active` and `panelId` can't be overridden.
          const { children: _, navType, required, onFailure, ...inputs } = tab.props;
          if (navType === 'icon') return tab;
          return (
            <NavItem
              key={tab.key}
              id={`tab_${index}`}
              testId={`NavItem__tab${index}`}
              clickHandler={() => setActive(index + 1)}
              {...inputs}
              active={active === index + 1}
              panelId={isTabList ? panelId(tab) : undefined}
            />
          );
        })}
      </div>
      <div ref={bodyRef} className="NavTabs__body">
        {bodies.map((tab, number) => (
          <div
            key={tab.key}
            id={panelId(tab)}
            className={`NavTabs__body__${number}`}
            hidden={tabs.indexOf(tab) + 1 !== active}
            {...(isTabList && { role: 'tabpanel', 'aria-labelledby': `${panelId(tab)}-name` })}
          >
            <PageParts onFailure={tab.props.onFailure}>{tab.props.children}</PageParts>
          </div>
        ))}
      </div>
    </div>
  );
}
