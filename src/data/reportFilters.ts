/** For each flag that the service sends with a report, the filter that the report offers. */
export const REPORT_FILTER_FLAGS = {
  canFilterByCompetition: 'competitionId',
  canFilterByTrack: 'trackId',
  canFilterByRound: 'roundId',
  canFilterByStartDate: 'startDate',
  canFilterByEndDate: 'endDate',
  canFilterByUserStatus: 'userStatus',
  canFilterByShowUsersWhoHaveNeverAccessed: 'showUsersWhoHaveNeverAccessed',
  canFilterByUserDidNotAccessActivity: 'userDidNotAccessActivity',
  canFilterByShowUserDidNotAccessActivity: 'userDidNotAccessActivity',
  canFilterShowOnlyPlayers: 'showOnlyPlayers',
  canFilterProfileUserTrackIds: 'profileUserTrackIds',
  canFilterByEntityTypeId: 'entityTypeId',
  canFilterByOrigin: 'origin',
  canFilterByText: 'text',
  canFilterByActivityType: 'activityType',
} as const;

/**
 * Taken from the table's keys, so a new row there extends this union without a second edit.
 */
export type ReportFilterFlag = keyof typeof REPORT_FILTER_FLAGS;
/**
 * Has 14 names for 15 flags, because two flags lead to 'userDidNotAccessActivity'; a name
 * therefore does not always identify one flag. Without `as const` this would be plain `string`.
 */
export type ReportFilterName = (typeof REPORT_FILTER_FLAGS)[ReportFilterFlag];
