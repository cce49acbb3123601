/** Keys of the texts that a map's page requests. */
export const MAP_TEXTS = [
  'trackEditor_Points',
  'trackEditor_Start',
  'trackEditor_Ends',
  'trackEditor_StartIn',
  'trackEditor_EndIn',
  'trackEditor_MissionEnded',
  'trackEditor_Minutes',
  'trackEditor_Hours',
  'trackEditor_Days',
  'vyx.admin.RoundInfo.ProgressEnvironment',
  'vyx.admin.RoundInfo.ProgressTrack',
  'vyx.trackmap.progress',
  'vyx.trackmap.gotrack',
  'vyx.trackmap.gocompetition',
  'vyx.trackmap.goleaderboard',
  'vyx.trackmap.golink',
] as const;

/**
 * Union of the literal keys in the list, which `as const` keeps from widening to `string[]`. A key
 * added there joins this type without a second edit.
 */
export type MapText = (typeof MAP_TEXTS)[number];
