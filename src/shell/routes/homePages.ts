import { lazyScreen } from '../loading/lazyScreen';

interface HomePage {
  /** address below `/home` */
  path: string;
  /** label key of the title, which is shown while the page loads */
  title: string;
  Screen: ReturnType<typeof lazyScreen>;
  /** hides the search in the header */
  isForm?: boolean;
  /** hides the back button */
  hasNoWayBack?: boolean;
}

/** Pages below the learner's home. Each row also creates the page's route. */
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
