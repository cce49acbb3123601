/** Page size for requests that need the whole list. */
export const MAX_TAKE = 99999;

/** Number of activities that stands for "all activities of the module". */
export const DEFAULT_TOTAL_ACTIVITIES = 999;

/** Filters for people, beside the company's additional fields. */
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
