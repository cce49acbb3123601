import { useLocation } from 'react-router';
import { getQuerystringByKey } from '~/core/addresses/addresses';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { useEditorRoute } from '~/shell/routes/useEditorRoute';
import { NavTab } from '~/shell/ui/buttons/NavTab';
import { NavTabs } from '~/shell/ui/buttons/NavTabs';
import { isScreenOffered } from '../rights';
import { ChartHome } from './adhesion/ChartHome';
import './Analytics.css';
import { AnalyticsDetail } from './detail/AnalyticsDetail';
import { AnalyticsHome } from './overview/AnalyticsHome';

const TABS = [
  { command: 'analytics/home', label: 'vyx.admin.General.Overview' },
  { command: 'chart/home', label: 'vyx.admin.Analytics.PerformanceByEnvironment' },
] as const;

const VIEWS = {
  'analytics/home': AnalyticsHome,
  'analytics/detail': AnalyticsDetail,
  'chart/home': ChartHome,
};

/** Charts about learning in the whole company, and in one environment at a time. */
export default function Analytics() {
  const t = useTranslate();
  const openEditor = useEditorRoute();
  const command = getQuerystringByKey(useLocation(), 'editor') as keyof typeof VIEWS;
  const View = VIEWS[command];
  // Join the names to one text: with a new array, React would draw the page again after every change of the
  // store.
  const offered = useAppSelector((state) =>
    TABS.map((tab) => tab.command)
      .filter((one) => isScreenOffered(state, one))
      .join(),
  ).split(',');
  const tabs = TABS.filter((tab) => offered.includes(tab.command));
  const active = tabs.findIndex((tab) => (tab.command === 'chart/home') === (command === 'chart/home')) + 1;
  return (
    <NavTabs
      activeTab={active}
      onTabChange={(chosen) => {
        const next = tabs[chosen - 1];
        // After a step back in the browser, the tab bar reports the tab that is already open. Don't open it
        // again.
        if (next && chosen !== active) openEditor(next.command);
      }}
    >
      {tabs.map((tab, index) => (
        <NavTab key={tab.command} label={t(tab.label)}>
          {index + 1 === active && View && (
            <div className="Analytics">
              <View />
            </div>
          )}
        </NavTab>
      ))}
    </NavTabs>
  );
}
