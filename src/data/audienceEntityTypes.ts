/** Codes by which a criterion of an audience says what kind of thing it names. */
export const AUDIENCE_ENTITY_TYPES = {
  competition: 'CP',
  track: 'TR',
  round: 'RD',
  group: 'GR',
  user: 'US',
  attemptStatus: 'TE',
  /** a person's profile in their tracks */
  userProfile: 'PU',
  /** what an administrator may do */
  adminProfile: 'PA',
  userStatus: 'SU',
  additionalField: 'AV',
} as const;

export type AudienceEntity = keyof typeof AUDIENCE_ENTITY_TYPES;
