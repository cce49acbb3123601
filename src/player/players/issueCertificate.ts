/*
 * Finds the learner's certificate for an activity and loads its details, issuing it first if there
 * is none. Control runs from a lookup of the guid, through `issue` and a second lookup where
 * needed, to the load by guid. The steps wait for each other, because each depends on the result
 * of the one before.
 */
import { formatISO } from 'date-fns';
import {
  CertificateStatus,
  getUserCertificateGuid,
  loadUserCertificateAsync,
  postOrPutUserCertificateAsync,
  type UserCertificateDetail,
} from '~/core/certificates/userCertificates';
import type { Round } from '~/core/round/payload';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { parseDayFirstDateTime } from '~/core/time/dates';

interface CertificatePlace {
  competitionId: string;
  round: Partial<Round>;
  activityId: string;
}

/**
 * The parser may return a text instead of a date. Such a text is passed on as it is, and only a
 * real date is formatted. A missing value is parsed as an empty text.
 */
const localDate = (text = '') => {
  const date = parseDayFirstDateTime(text);
  return typeof date === 'string' ? date : formatISO(date);
};

/**
 * Requests the learner's certificate for an activity. Newer services use only the ids and set the dates and
 * the status themselves; older ones store what is sent here.
 */
const issue =
  ({ competitionId, round, activityId }: CertificatePlace): AppThunk<Promise<unknown>> =>
  (dispatch, getState) =>
    dispatch(
      postOrPutUserCertificateAsync(
        {
          ...selectIdentity(getState()),
          certificate_id: Number(activityId),
          user_certificate_guid: crypto.randomUUID(),
          status_id: CertificateStatus.active,
          source_id: 'AT',
          competition_id: Number(competitionId),
          track_id: Number(round.trackId),
          round_id: Number(round.roundId),
          activity_id: Number(activityId),
          issue_date: formatISO(new Date()),
          start_date: localDate(round.startDate),
          end_date: localDate(round.endDate),
          expiration_date: null,
          access_time: 0,
        },
        true,
      ),
    );

/** Loads the learner's certificate for an activity. The first visit issues it. */
export const obtainActivityCertificate =
  (place: CertificatePlace): AppThunk<Promise<UserCertificateDetail | undefined>> =>
  async (dispatch) => {
    // Searches by the same `AT` and activity id that `issue` sends, so a certificate issued here
    // can be found by the second call.
    const find = () => dispatch(getUserCertificateGuid({ entityTypeId: 'AT', entityId: place.activityId }));
    let guid = await find();
    // Issuing only after an empty lookup keeps later visits from requesting another certificate.
    if (!guid) {
      await dispatch(issue(place));
      // The guid is looked up again instead of reusing the random one sent by `issue`, since
      // services that use only the ids don't take it over.
      guid = await find();
    }
    // If the second lookup finds nothing either, the result is `undefined`, which callers have to
    // expect.
    return guid ? dispatch(loadUserCertificateAsync(guid)) : undefined;
  };
