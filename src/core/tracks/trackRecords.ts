import { MAX_TAKE } from '~/data/listConstants';
import { FILE_PATIENCE_MS } from '../http/httpClients';
import { traceAdded } from '../requests/findAdded';
import { query } from '../requests/queries';
import { type SaveNotices, save, saveRecord } from '../requests/saves';
import type { Trace } from '../requests/sendOnce';
import type { AppThunk } from '../store/store';

type Id = string | number;

/** A track in the REST API, without the fields that only the track editor needs. */
export interface TrackRecord {
  track_id: number;
  description: string;
  type_id: string;
  allow_thumbnail?: boolean;
}

const tracksOf = (customerId: Id) => `/${customerId}/tracks`;

export const postOrPutTrackAsync = (
  record: Partial<TrackRecord> & { customerId: Id },
  notices?: SaveNotices,
) => saveRecord<TrackRecord>(tracksOf(record.customerId), record.track_id, record, notices);

/** Joins ids for one query parameter. */
const listOf = (ids: Id[]) => ids.map((id) => `${id},`).join('') || undefined;

export const deleteTracksAsync = (customerId: Id, trackIds: Id[], trace?: Trace) =>
  save({ url: tracksOf(customerId), method: 'delete', params: { trackIds: listOf(trackIds) } }, { trace });

/** Deletes everything that people have done in these tracks. */
export const deleteTrackAttemptsAsync = (customerId: Id, trackIds: Id[]) =>
  save({
    url: `${tracksOf(customerId)}/attempts`,
    method: 'delete',
    params: { trackIds: listOf(trackIds) },
  });

/** Requests all tracks of an environment or, without `competitionId`, of the company. */
export const allTracks = (customerId: Id, competitionId?: Id) => ({
  url: `${tracksOf(customerId)}/v2`,
  params: { competitionId, skip: 0, take: MAX_TAKE, status: 'all', competitionStatus: 'all' },
});

/**
 * Copies each track into each of the environments. Without `competitionIds`, each copy stays in the
 * environment of its original.
 */
export function duplicateTrackAsync(customerId: Id, trackIds: Id[], competitionIds: Id[] = []) {
  const params = { competitionIds: listOf(competitionIds), trackIds: listOf(trackIds) };
  const addition = {
    list: allTracks(customerId, competitionIds.length === 1 ? competitionIds[0] : undefined),
    id: 'track_id',
    count: trackIds.length * (competitionIds.length || 1),
  };
  return save(
    { url: `${tracksOf(customerId)}/duplicate`, method: 'post', params, timeout: FILE_PATIENCE_MS },
    { trace: traceAdded(addition, params) },
  );
}

interface ModuleStatus {
  status: string | null;
  [field: string]: unknown;
}

/** Loads a person's status in each module of a track, for custom track pages. */
export const loadTrackStatusAsync =
  (customerId: Id, competitionId: Id, trackId: Id, userId: Id): AppThunk<Promise<ModuleStatus[]>> =>
  async (dispatch) => {
    const url = `/${customerId}/competitions/${competitionId}/tracks/${trackId}/users/${userId}/trackStatus`;
    const { results = [] } = await dispatch(query<{ results?: ModuleStatus[] }>({ url }));
    return results.filter(({ status }) => status !== null);
  };

/** A person's progress in a track, and the tracks that its map links to. */
export interface TrackStatus {
  track_id: number;
  /** percentage of completed modules */
  percentual: number;
  links: number[];
}

type TrackStatusRow = Omit<TrackStatus, 'links'> & { json_data: string | null };

/** The service sends the links as JSON text, or null. */
const linksIn = (json: string | null) =>
  ((JSON.parse(json || '[]') ?? []) as { trackId: Id }[]).map(({ trackId }) => Number(trackId));

/** Loads a person's progress in all of their tracks. */
export const loadTrackStatusV2Async =
  (customerId: Id, userId: Id): AppThunk<Promise<TrackStatus[]>> =>
  async (dispatch) => {
    const url = `/${customerId}/competitions/trackStatus/${userId}`;
    const { results = [] } = await dispatch(query<{ results?: TrackStatusRow[] }>({ url }));
    return results.map(({ json_data, ...row }) => ({ ...row, links: linksIn(json_data) }));
  };
