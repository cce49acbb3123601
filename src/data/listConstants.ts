/** Page size with which a screen asks for a whole list at once. */
export const MAX_TAKE = 99999;

/** A module's number of activities that means all it has. */
export const DEFAULT_TOTAL_ACTIVITIES = 999;

/** What people can be filtered by besides their company's additional fields, each with a rule of its own. */
export const MANUAL_DIMENSIONS = [
  'competition',
  'competition_not_participate',
  'competition_finished',
  'competition_not_finished',
  'competition_not_participate_any',
  'track',
  'track_not_participate',
  'track_finished',
  'track_not_finished',
  'round',
  'group',
  'user',
  'attemptStatus',
  'userProfile',
  'adminProfile',
  'userStatus',
] as const;
