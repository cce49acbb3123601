/** Codes by which a criterion of an audience says what kind of thing it names. */
export const AUDIENCE_ENTITY_TYPES = {
  competition: 'CO',
  group: 'GR',
  track: 'TR',
  round: 'RD',
  user: 'US',
  attemptStatus: 'AS',
} as const;
