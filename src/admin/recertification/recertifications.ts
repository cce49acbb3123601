import { isEqual } from 'es-toolkit';
import { defineLoad } from '~/core/requests/defineLoad';
import { query } from '~/core/requests/queries';
import { saveRecord } from '~/core/requests/saves';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { NOT_FOUND } from '../kit/changeStored';
import { deleteEach, type TraceOf } from '../kit/list/actions';

/** A rule that makes people repeat a track regularly. The misspelt field names are the service's own. */
export interface Recertification {
  recertification_id?: number;
  track_id: number | null;
  active_users?: boolean;
  /** whether people who take part in the track have to repeat it */
  participates_users: boolean;
  /** whether people for whom the track is mandatory have to repeat it */
  mandatory_users: boolean;
  /** days from completing the track until it has to be repeated */
  expiration_period_certification_in_days: number | null;
  /** days before the end of the expiration period from which on the track can be repeated already */
  avaliable_recertification_period_in_days: number | null;
  send_notification_track_completed: boolean | null;
  send_notification_track_avaliable: boolean | null;
  send_notification_next_expiration: boolean | null;
  send_notification_expired_track: boolean | null;
  recertification_notification_next_expiration: RecertificationReminder[];
  status?: number;
}

interface RecertificationReminder {
  days: number;
  recertification_id?: number;
}

export interface RecertificationRow {
  recertification_id: number;
  track_id: number;
  track_name: string;
  total_users: number;
  expiration_time: number;
  available_time: number;
}

/** A person who would have to repeat the track. */
export interface RecertificationUser {
  user_id: number;
  user_name: string;
  user_email: string | null;
  user_login: string;
  /** profile of the person in the track */
  user_profile: string;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    recertifications: ListBody<RecertificationRow>;
  }
}

export const loadRecertifications = defineLoad({
  entity: 'recertifications',
  request: (customerId: string, search = '') => ({
    url: `/${customerId}/recertification/all`,
    params: { search },
    shouldCamelizeKeys: false,
    shouldUseOfflineData: false,
  }),
});

export const newRecertification = (trackId: number | null): Recertification => ({
  track_id: trackId,
  participates_users: true,
  mandatory_users: true,
  expiration_period_certification_in_days: 365,
  avaliable_recertification_period_in_days: 60,
  send_notification_track_completed: null,
  send_notification_track_avaliable: null,
  send_notification_next_expiration: null,
  send_notification_expired_track: null,
  recertification_notification_next_expiration: [],
});

export const fetchRecertification =
  (customerId: string, id: number | string, silent = true): AppThunk<Promise<{ result?: Recertification }>> =>
  async (dispatch) => {
    const url = `/${customerId}/recertification/${id}`;
    const { result } = await dispatch(query<{ result?: Recertification }>({ url }, { silent }));
    const reminders = result?.recertification_notification_next_expiration ?? [];
    return { result: result && { ...result, recertification_notification_next_expiration: reminders } };
  };

/**
 * The number of days before the expiry on which the track becomes available or the first reminder is sent,
 * whichever comes first. A completed track must not expire sooner.
 */
export const daysBeforeExpiry = (record: Recertification) =>
  Math.max(
    record.avaliable_recertification_period_in_days ?? 0,
    ...(record.send_notification_next_expiration
      ? record.recertification_notification_next_expiration.map(({ days }) => days)
      : []),
  );

export const fetchRecertificationUsers = (
  customerId: string,
  {
    track_id: trackId,
    participates_users: participateUsers,
    mandatory_users: mandatoryUsers,
  }: Recertification,
) =>
  trackId
    ? query<{ result?: RecertificationUser[] }>(
        {
          url: `/${customerId}/recertification/recertificationUsers`,
          params: { trackId, participateUsers, mandatoryUsers },
        },
        { silent: true },
      )
    : undefined;

/** Loads all recertifications, as a search may have left the list on the screen incomplete. */
export const fetchRecertifications = (customerId: string, silent = false) => {
  const { url, params } = loadRecertifications(customerId).options();
  return query<{ results?: RecertificationRow[] }>({ url, params }, { silent });
};

export const findRecertificationOf =
  (customerId: string, trackId: number | null): AppThunk<Promise<number | undefined>> =>
  async (dispatch) => {
    const { results = [] } = await dispatch(fetchRecertifications(customerId));
    return results.find(({ track_id }) => track_id === trackId)?.recertification_id;
  };

const contentOf = (record: Recertification) => [
  record.participates_users,
  record.mandatory_users,
  record.expiration_period_certification_in_days,
  record.avaliable_recertification_period_in_days,
  Boolean(record.send_notification_track_completed),
  Boolean(record.send_notification_track_avaliable),
  Boolean(record.send_notification_next_expiration),
  Boolean(record.send_notification_expired_track),
  record.recertification_notification_next_expiration.map(({ days }) => days).sort(),
];

/**
 * Finds the recertification that an earlier save has created although its response was lost. A
 * recertification with other contents comes from another administrator and doesn't count.
 */
const findTried =
  (customerId: string, tries: Recertification[]): AppThunk<Promise<number | undefined>> =>
  async (dispatch) => {
    const [first] = tries;
    const id = first && (await dispatch(findRecertificationOf(customerId, first.track_id)));
    if (!id) return;
    const { result } = await dispatch(fetchRecertification(customerId, id, false));
    return result && tries.some((one) => isEqual(contentOf(one), contentOf(result))) ? id : undefined;
  };

/**
 * Creates or updates a recertification. An update only replaces what people have edited. An earlier try may
 * already have created a new one, so that is checked first.
 */
export const saveRecertification =
  (
    data: Recertification,
    changed: Partial<Recertification>,
    tries: Recertification[],
  ): AppThunk<Promise<unknown>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const { recertification_id: ownId, track_id } = data;
    const ofTrack = tries.filter((one) => one.track_id === track_id);
    const id = ownId ?? (await dispatch(findTried(customerId, ofTrack)));
    const newest = ownId
      ? (await dispatch(fetchRecertification(customerId, ownId, false))).result
      : undefined;
    const { recertification_id, active_users, ...record } = { ...data, ...newest, ...changed };
    return dispatch(
      saveRecord(
        `/${customerId}/recertification`,
        id,
        { ...record, customerId, status: 1 },
        { goneKey: NOT_FOUND },
      ),
    );
  };

/** Deletes recertifications one by one. Those already deleted cause no error. */
export const deleteRecertifications =
  <Row extends { recertificationId: number }>(rows: Row[], traceOf?: TraceOf<Row>): AppThunk<Promise<void>> =>
  (dispatch, getState) => {
    const url = `/${selectIdentity(getState()).customerId}/recertification/delete`;
    const requestFor = (row: Row) => ({ url, params: { recertificationIds: row.recertificationId } });
    return dispatch(deleteEach(rows, requestFor, traceOf));
  };
