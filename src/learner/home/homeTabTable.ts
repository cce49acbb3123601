import type { ComponentType } from 'react';
import type { InstanceSettingId } from '~/data/settingIds';
import { lazyScreen } from '~/shell/lazyScreen';
import { HomeCompetitionMain } from './environments/HomeCompetitionMain';
import { HomeTrackMain } from './tracks/HomeTrackMain';

interface HomeTab {
  /** names it in the page's address */
  id: string;
  /** key of its text */
  label: string;
  /** the company's switch for it */
  setting: InstanceSettingId;
  Screen: ComponentType;
}

/** The tabs of the home, in their order. A new one is a new row; it is shown where its company has switched it on. */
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
