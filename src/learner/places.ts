import { generatePath } from 'react-router';

/** Routes of the pages to which the learner's menus lead. */
const PLACES = {
  home: '/home',
  environments: '/menu',
  environment: '/menu/:competitionId',
  trackElsewhere: '/menu/:competitionId/:trackId',
  modules: '/competition/:competitionId',
  track: '/competition/:competitionId/track/:trackId',
  ranking: '/competition/:competitionId/leaderboard',
  store: '/competition/:competitionId/store',
  achievements: '/competition/:competitionId/achievements',
  blog: '/competition/:competitionId/blog',
  bestPractices: '/competition/:competitionId/bestpracticeschannel',
  directChannel: '/competition/:competitionId/directchannel',
  materials: '/competition/:competitionId/complementarymaterial',
  invitations: '/competition/:competitionId/invitations',
  avatar: '/competition/:competitionId/avatar',
  avatarPhoto: '/competition/:competitionId/avatarphoto',
} as const;

export type Place = keyof typeof PLACES;

type Id = string | number;

/**
 * Address of a page. Links to another environment must use `environment` or `trackElsewhere`, so that nothing
 * of the current environment stays on the page.
 */
export const addressOf = (place: Place, { competitionId = '', trackId = '' }: PlaceIds = {}) =>
  generatePath<string>(PLACES[place], { competitionId: String(competitionId), trackId: String(trackId) });

interface PlaceIds {
  competitionId?: Id;
  trackId?: Id;
}
