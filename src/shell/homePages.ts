import { lazyScreen } from './lazyScreen';

interface HomePage {
  /** its address below that of the home */
  path: string;
  /** key of its title, which shows before the page is there */
  title: string;
  Screen: ReturnType<typeof lazyScreen>;
  /** a form of one's own, beside which nothing is searched */
  isForm?: boolean;
  /** people answer here before they go on */
  hasNoWayBack?: boolean;
}

/** The pages behind the learner's home. A new one is a new row: its address works as soon as it stands here. */
export const HOME_PAGES: Record<string, HomePage> = {
  profile: {
    path: '/profile',
    title: 'vyx.ui.myprofile',
    Screen: lazyScreen(() => import('~/learner/profile/BlockProfile'), 'BlockProfile'),
    isForm: true,
  },
  confirmEmail: {
    path: '/confirmEmail',
    title: 'vyx.profile.confirmemail',
    Screen: lazyScreen(() => import('~/learner/profile/BlockConfirmEmail'), 'BlockConfirmEmail'),
    isForm: true,
    hasNoWayBack: true,
  },
  competition: {
    path: '/competition',
    title: 'vyx.home.competitions.title',
    Screen: lazyScreen(() => import('~/learner/home/blocks/BlockCompetition'), 'BlockCompetition'),
  },
  leaderboard: {
    path: '/leaderboard',
    title: 'vyx.home.leaderboard.title',
    Screen: lazyScreen(() => import('~/learner/home/blocks/BlockLeaderboard'), 'BlockLeaderboard'),
  },
  achievements: {
    path: '/achievements',
    title: 'vyx.home.achievements.title',
    Screen: lazyScreen(() => import('~/learner/home/AllAchievements'), 'AllAchievements'),
  },
  blog: {
    path: '/blog',
    title: 'vyx.admin.BlockBlogV2.Blog',
    Screen: lazyScreen(() => import('~/learner/blog/BlockBlog'), 'BlockBlog'),
  },
};
