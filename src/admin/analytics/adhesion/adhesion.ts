import { groupBy, orderBy } from 'es-toolkit';
import type { ReadRequest } from '~/core/requests/useRequest';
import type { AppThunk } from '~/core/store/store';
import type { EditorParams } from '~/shell/routes/useEditorRoute';
import { fetchOnce } from '../fetchOnce';

/** The level of detail; missing for the environment itself. */
export type Level = 'track' | 'round' | 'group' | 'user';

/**
 * Ids from the page's address, which tell whether the charts show an environment, track, module or group.
 * Missing ids are empty texts.
 */
export interface AdhesionPlace {
  level?: Level;
  competitionId: string;
  trackId: string;
  roundId: string;
  groupId: string;
  /** ids separated by commas, as the service expects them */
  userProfileIds: string;
}

const SHARES = [
  'percentage_of_rounds_completed',
  'percentage_of_rounds_completed_out_of_time',
  'percentage_of_rounds_not_completed',
  'percentage_of_round_exempted',
  'percentage_of_approved',
  'percentage_of_disapproved',
  'percentage_of_awaiting_correction',
  'percentage_of_uninitiated',
] as const;

export type Share = (typeof SHARES)[number];

/** Results of an environment, track, module, group or person. */
export interface AdhesionScoreRow extends Partial<Record<Share, number>> {
  competition_id?: number;
  competition_name?: string;
  track_id?: number;
  track_name?: string;
  /** name of the track in lists of tracks; other rows have `track_name` instead */
  track?: string;
  round_id?: number;
  round_name?: string;
  group_id?: number;
  group_name?: string;
  /** true if no group lies below this one */
  is_last_level?: boolean;
  user_id?: number;
  login?: string;
  user_name?: string;
  finalization_date?: string;
  is_exempted?: boolean;
  attempt_status_id?: string;
}

const addressOf = (customerId: string, competitionId: string) =>
  `/${customerId}/reports/adhesionScore/competitions/${competitionId}`;

/**
 * The request for the results in an environment, track, module or group; undefined if the address lacks an id
 * that the service needs.
 */
export function queryAdhesion(
  customerId: string,
  { level, competitionId, trackId, roundId, groupId, userProfileIds }: AdhesionPlace,
): ReadRequest<AdhesionScoreRow[]> | undefined {
  if (!competitionId) return;
  const url = addressOf(customerId, competitionId);
  const load = (path: string, params: object) =>
    fetchOnce<AdhesionScoreRow[]>({ url: url + path, params: { ...params, userProfileIds } });
  switch (level) {
    case 'track':
      return load('/tracks', { trackIds: '' });
    case 'round':
      return trackId ? load('/rounds', { trackIds: trackId }) : undefined;
    case 'group':
      return roundId ? load(`/rounds/${roundId}/groups`, { groupId }) : undefined;
    case 'user':
      return roundId && groupId ? load(`/rounds/${roundId}/groups/${groupId}/users`, {}) : undefined;
    default:
      return load('', { trackIds: '' });
  }
}

/**
 * Finds a group and the groups above it in a module's results, because administrators of some groups can't
 * list the groups above theirs. The topmost group comes first.
 */
export const findWayTo =
  (
    customerId: string,
    place: AdhesionPlace,
    groupId: number,
    isListed: (id: number) => boolean,
    above = '',
  ): AppThunk<Promise<[id: number, name: string][]>> =>
  async (dispatch) => {
    const request = queryAdhesion(customerId, { ...place, level: 'group', groupId: above });
    const rows = request && (await dispatch(request));
    for (const { group_id: id, group_name: name = '', is_last_level } of Array.isArray(rows) ? rows : []) {
      if (!id || isListed(id)) continue;
      if (id === groupId) return [[id, name]];
      // Results of people directly in the group have no further groups below them.
      if (is_last_level) continue;
      const below = await dispatch(findWayTo(customerId, place, groupId, isListed, String(id)));
      if (below.length) return [[id, name], ...below];
    }
    return [];
  };

/** Parameters of the address that the "details" button of a row opens. */
export function placeBelow(row: AdhesionScoreRow, { level, competitionId }: AdhesionPlace): EditorParams {
  const place = { competitionId, trackId: row.track_id };
  if (row.round_id && row.group_id)
    return {
      ...place,
      detail: row.is_last_level ? 'user' : 'group',
      roundId: row.round_id,
      groupId: row.group_id,
    };
  if (row.round_id) return { ...place, detail: 'group', roundId: row.round_id };
  if (row.track_id) return { ...place, detail: 'round' };
  return level ? { competitionId } : { competitionId, detail: 'track' };
}

/** An option of an activity, with the share of people who chose it. */
interface AnswerRow {
  activity_id: number;
  activity_type_id: string;
  /** text that may contain markup */
  statement: string;
  alternative_text: string;
  percentage_of_selected_alternative: number;
}

export const queryAnswers = (
  customerId: string,
  { competitionId, userProfileIds }: AdhesionPlace,
  roundId: number,
) =>
  fetchOnce<AnswerRow[]>({
    url: `${addressOf(customerId, competitionId)}/rounds/${roundId}`,
    params: { userProfileIds },
  });

export interface AnsweredActivity extends AnswerRow {
  /** sorted by how often people chose them; empty if the activity had no options */
  choices: AnswerRow[];
}

/** Groups the rows by activity, in the service's order. */
export function activitiesOf(rows: AnswerRow[]): AnsweredActivity[] {
  const byActivity = groupBy(rows, ({ activity_id }) => activity_id);
  return [...new Set(rows.map(({ activity_id }) => activity_id))].map((id) => {
    const own = byActivity[id] ?? [];
    const choices = orderBy(own, ['percentage_of_selected_alternative'], ['desc']);
    return { ...own[0]!, choices: own.length > 1 ? choices : [] };
  });
}
