import { lazyScreen } from './lazyScreen';

interface Section {
  /** its addresses, below that of the environment */
  paths: string[];
  /** key of its title, where it always has the same: it shows before the section is there */
  title?: string;
  Screen: ReturnType<typeof lazyScreen>;
  /** what it asks for depends on the environment's settings: it opens after them */
  needsSettings?: boolean;
  /** shows to people without an avatar, too, where the environment demands one */
  isOpenWithoutAvatar?: boolean;
}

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
    Screen: lazyScreen(() => import('~/learner/avatar/AvatarPage'), 'AvatarPage'),
    needsSettings: true,
    isOpenWithoutAvatar: true,
  },
  avatareditor: {
    paths: ['/avatar/:gender/:operation', '/avatar/:gender/:operation/:genderDescription'],
    title: 'vyx.avata.title',
    Screen: lazyScreen(() => import('~/learner/avatar/AvatarPage'), 'AvatarEditorPage'),
    needsSettings: true,
    isOpenWithoutAvatar: true,
  },
  store: {
    paths: ['/store'],
    title: 'vyx.admin.AvatarEditor.StoreItemsTitle',
    Screen: lazyScreen(() => import('~/learner/store/ItemStore'), 'ItemStore'),
  },
  /** a partner's catalogue, where a company's own menu item leads */
  menuitem: {
    paths: ['/store/conquistePontos'],
    Screen: lazyScreen(() => import('~/learner/store/partners/PointsCatalogue'), 'PointsCatalogue'),
  },
  achievements: {
    paths: ['/achievements'],
    title: 'vyx.achie.title',
    Screen: lazyScreen(() => import('~/learner/achievements/Achievements'), 'Achievements'),
  },
  leaderboard: {
    paths: ['/leaderboard'],
    title: 'vyx.leade.title',
    Screen: lazyScreen(() => import('~/learner/rankings/Leaderboard'), 'Leaderboard'),
  },
  blog: {
    paths: ['/blog'],
    title: 'vyx.admin.BlockBlogV2.Blog',
    Screen: lazyScreen(() => import('~/learner/blog/Blog'), 'Blog'),
  },
  bestpractices: {
    paths: ['/bestpracticeschannel'],
    title: 'vyx.track.bestpracticeschannel',
    Screen: lazyScreen(() => import('~/learner/blog/Blog'), 'BestPractices'),
  },
  blogselect: {
    paths: ['/blog/:blogId'],
    Screen: lazyScreen(() => import('~/learner/blog/BlogSelect'), 'BlogSelect'),
    isOpenWithoutAvatar: true,
  },
  complementarymaterial: {
    paths: ['/complementarymaterial'],
    title: 'vyx.matco.title',
    Screen: lazyScreen(() => import('~/learner/materials/ComplementaryMaterial'), 'ComplementaryMaterial'),
  },
  directchannel: {
    paths: ['/directchannel'],
    title: 'vyx.admin.DirectChannel.DirectChanelTitle',
    Screen: lazyScreen(() => import('~/learner/board/DirectChannel'), 'DirectChannel'),
    needsSettings: true,
  },
  /** of the administration, though it stands in an environment's menu */
  invitations: {
    paths: ['/invitations'],
    title: 'vyx.admin.TrialInviteUsers.InviteUsersToTakeTraining',
    Screen: lazyScreen(() => import('~/admin/trial/trialScreens'), 'TrialInviteUsers'),
    isOpenWithoutAvatar: true,
  },
  externalapp: {
    paths: ['/externalapp/:externalAppId'],
    Screen: lazyScreen(() => import('~/learner/externalApps/ExternalApp'), 'ExternalApp'),
    needsSettings: true,
    isOpenWithoutAvatar: true,
  },
  forum: {
    paths: ['/forum'],
    title: 'vyx.forum.title',
    Screen: lazyScreen(() => import('~/learner/externalApps/Forum'), 'Forum'),
    isOpenWithoutAvatar: true,
  },
};
