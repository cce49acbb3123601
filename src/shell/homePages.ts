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

const later = () => import('~/learner/laterScreens');

/** The pages behind the learner's home. A new one is a new row: its address works as soon as it stands here. */
export const HOME_PAGES: Record<string, HomePage> = {
  profile: {
    path: '/profile',
    Screen: lazyScreen(() => later().then(({ profile }) => profile()), 'BlockProfile'),
    isForm: true,
  },
  confirmEmail: {
    path: '/confirmEmail',
    Screen: lazyScreen(() => later().then(({ confirmEmail }) => confirmEmail()), 'BlockConfirmEmail'),
    isForm: true,
    hasNoWayBack: true,
  },
  competition: {
    path: '/competition',
    Screen: lazyScreen(() => later().then(({ allEnvironments }) => allEnvironments()), 'BlockCompetition'),
  },
  leaderboard: {
    path: '/leaderboard',
    Screen: lazyScreen(() => later().then(({ generalRanking }) => generalRanking()), 'BlockLeaderboard'),
  },
  achievements: {
    path: '/achievements',
    Screen: lazyScreen(() => later().then(({ allAchievements }) => allAchievements()), 'AllAchievements'),
  },
  blog: {
    path: '/blog',
    Screen: lazyScreen(() => later().then(({ homeBlog }) => homeBlog()), 'BlockBlog'),
  },
};
