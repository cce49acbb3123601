/** The service's codes for the criteria of an audience. */
export const AUDIENCE_ENTITY_TYPES = {
  competition: 'CP',
  track: 'TR',
  round: 'RD',
  group: 'GR',
  user: 'US',
  attemptStatus: 'TE',
  /** profile of a person within tracks */
  userProfile: 'PU',
  /** profile with an administrator's permissions */
  adminProfile: 'PA',
  userStatus: 'SU',
  additionalField: 'AV',
} as const;

export type AudienceEntity = keyof typeof AUDIENCE_ENTITY_TYPES;
