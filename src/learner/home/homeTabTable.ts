import type { ComponentType } from 'react';
import type { InstanceSettingId } from '~/data/settingIds';
import { lazyScreen } from '~/shell/loading/lazyScreen';
import { HomeCompetitionMain } from './environments/HomeCompetitionMain';
import { HomeTrackMain } from './tracks/HomeTrackMain';

interface HomeTab {
  /** The tab's name in the page's address. */
  id: string;
  /** Translation key of the tab's text. */
  label: string;
  /** The company's setting that shows the tab. */
  setting: InstanceSettingId;
  Screen: ComponentType;
}

/** The tabs of the home in their order. A tab shows if the company has enabled its setting. */
export const HOME_TABS: HomeTab[] = [
  {
    id: 'track',
    label: 'vyx.admin.HomeMainNew.Tracks',
    setting: 'enable_tab_track_view',
    Screen: HomeTrackMain,
  },
  {
    id: 'competition',
    label: 'vyx.admin.HomeMainNew.Competitions',
    setting: 'enable_tab_competition_view',
    Screen: HomeCompetitionMain,
  },
  {
    id: 'userhistory',
    label: 'vyx.admin.HomeMainNew.UserHistory',
    setting: 'enable_tab_user_history',
    Screen: lazyScreen(() => import('../history/UserHistory'), 'UserHistory'),
  },
];
