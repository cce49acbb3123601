import { lazyScreen } from '../loading/lazyScreen';

interface Section {
  /** the section's addresses, which follow the address of the environment */
  paths: string[];
  /** label key of the title, which is shown while the section loads; undefined if the title varies */
  title?: string;
  Screen: ReturnType<typeof lazyScreen>;
  /** opens only after the environment's settings have loaded, because its requests depend on them */
  needsSettings?: boolean;
  /** opens even if the environment demands an avatar and the person has none */
  isOpenWithoutAvatar?: boolean;
}

/** Sections of the environment screen. Each row also creates the section's routes. */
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
  /** a partner's catalogue, opened by a menu item that companies can add */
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
  /** a screen of the administration that is opened from the environment's menu */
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
