import { lazyScreen } from './lazyScreen';

interface Section {
  /** its addresses, below that of the environment */
  paths: string[];
  Screen: ReturnType<typeof lazyScreen>;
  /** what it asks for depends on the environment's settings: it opens after them */
  needsSettings?: boolean;
  /** shows to people without an avatar, too, where the environment demands one */
  isOpenWithoutAvatar?: boolean;
}

const later = () => import('~/learner/laterScreens');

/**
 * The sections of the environment screen. A new one is a new row: its addresses work and the menus offer it as soon
 * as it stands here.
 */
export const SECTIONS: Record<string, Section> = {
  track: {
    paths: ['', '/track/:trackId'],
    Screen: lazyScreen(() => import('~/learner/track/Track'), 'Track'),
  },
  activity: {
    paths: ['/round/:roundId', '/round/:roundId/:attemptId'],
    Screen: lazyScreen(() => import('~/player/Activity'), 'Activity'),
    isOpenWithoutAvatar: true,
  },
  avatar: {
    paths: ['/avatar', '/avatarphoto'],
    Screen: lazyScreen(() => later().then(({ avatar }) => avatar()), 'AvatarPage'),
    needsSettings: true,
    isOpenWithoutAvatar: true,
  },
  avatareditor: {
    paths: ['/avatar/:gender/:operation', '/avatar/:gender/:operation/:genderDescription'],
    Screen: lazyScreen(() => later().then(({ avatar }) => avatar()), 'AvatarEditorPage'),
    needsSettings: true,
    isOpenWithoutAvatar: true,
  },
  /** a partner's catalogue, where a company's own menu item leads */
  menuitem: {
    paths: ['/store/conquistePontos'],
    Screen: lazyScreen(() => import('~/learner/store/partners/PointsCatalogue'), 'PointsCatalogue'),
  },
  achievements: {
    paths: ['/achievements'],
    Screen: lazyScreen(() => later().then(({ achievements }) => achievements()), 'Achievements'),
  },
  leaderboard: {
    paths: ['/leaderboard'],
    Screen: lazyScreen(() => later().then(({ rankings }) => rankings()), 'Leaderboard'),
  },
  blog: { paths: ['/blog'], Screen: lazyScreen(() => later().then(({ blog }) => blog()), 'Blog') },
  bestpractices: {
    paths: ['/bestpracticeschannel'],
    Screen: lazyScreen(() => later().then(({ blog }) => blog()), 'BestPractices'),
  },
  blogselect: {
    paths: ['/blog/:blogId'],
    Screen: lazyScreen(() => later().then(({ blogPost }) => blogPost()), 'BlogSelect'),
    isOpenWithoutAvatar: true,
  },
  complementarymaterial: {
    paths: ['/complementarymaterial'],
    Screen: lazyScreen(() => later().then(({ materials }) => materials()), 'ComplementaryMaterial'),
  },
  directchannel: {
    paths: ['/directchannel'],
    Screen: lazyScreen(() => later().then(({ board }) => board()), 'DirectChannel'),
    needsSettings: true,
  },
  externalapp: {
    paths: ['/externalapp/:externalAppId'],
    Screen: lazyScreen(() => later().then(({ externalApp }) => externalApp()), 'ExternalApp'),
    needsSettings: true,
    isOpenWithoutAvatar: true,
  },
  forum: {
    paths: ['/forum'],
    Screen: lazyScreen(() => later().then(({ forum }) => forum()), 'Forum'),
    isOpenWithoutAvatar: true,
  },
};
