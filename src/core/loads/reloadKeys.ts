/** Names of the loads that a save can repeat after it has changed their data. */
export const ReloadKey = {
  competition: 'competition',
  competitionCustomBackground: 'competitionCustomBackground',
  competitionMenuItems: 'competitionMenuItems',
  competitionRound: 'competitionRound',
  competitionSettings: 'competitionSettings',
  competitionSettingsInEditor: 'competitionSettingsInEditor',
  competitionTracks: 'competitionTracks',
  complementaryMaterials: 'complementaryMaterials',
  userCompetition: 'userCompetition',
  userCompetitions: 'userCompetitions',
  userRelated: 'userRelated',
} as const;

export type ReloadKey = (typeof ReloadKey)[keyof typeof ReloadKey];
