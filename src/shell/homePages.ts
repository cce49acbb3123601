import { lazyScreen } from './lazyScreen';

interface HomePage {
  /** its address below that of the home */
  path: string;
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
    Screen: lazyScreen(() => import('~/learner/profile/BlockProfile'), 'BlockProfile'),
    isForm: true,
  },
  confirmEmail: {
    path: '/confirmEmail',
    Screen: lazyScreen(() => import('~/learner/profile/BlockConfirmEmail'), 'BlockConfirmEmail'),
    isForm: true,
    hasNoWayBack: true,
  },
  competition: {
    path: '/competition',
    Screen: lazyScreen(() => import('~/learner/home/blocks/BlockCompetition'), 'BlockCompetition'),
  },
  leaderboard: {
    path: '/leaderboard',
    Screen: lazyScreen(() => import('~/learner/home/blocks/BlockLeaderboard'), 'BlockLeaderboard'),
  },
  achievements: {
    path: '/achievements',
    Screen: lazyScreen(() => import('~/learner/home/AllAchievements'), 'AllAchievements'),
  },
  blog: {
    path: '/blog',
    Screen: lazyScreen(() => import('~/learner/blog/BlockBlog'), 'BlockBlog'),
  },
};
