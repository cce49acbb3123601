import { camelCaseKeys } from '~/core/http/camelCaseKeys';
import { defineLoad } from '~/core/requests/defineLoad';
import { handleRequestError } from '~/core/requests/saves';
import { signOutCount } from '~/core/session/logout';
import { selectIdentity } from '~/core/store/auth';
import { defineEntityShape, mergeEntityResult, selectEntity, selectResult } from '~/core/store/entities';
import type { AppThunk, StoreState } from '~/core/store/store';
import { selectCompetitionTracks } from '~/core/tracks/selectors';
import { renewUser } from '~/core/user/renewUser';
import { selectUser, type User } from '~/core/user/user';
import { fetchOwnRecord, putUser } from '~/core/user/userRecords';

type Id = string | number;

/** The terms that a company's people accept before they learn. */
interface AcceptanceTermRecord {
  acceptanceTermId: number;
  /** HTML. */
  acceptanceTermText: string;
  /** Whether the terms are in force. */
  status: boolean;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    acceptanceTerm: ResultBody<AcceptanceTermRecord>;
  }
}

// A company without terms gets an empty response. `result: null` shows that the response has arrived.
defineEntityShape('acceptanceTerm', { read: (body) => ({ result: null, ...(body as object) }) });

export const loadAcceptanceTerms = defineLoad({
  entity: 'acceptanceTerm',
  request: (customerId: Id) => ({ url: `/${customerId}/AcceptanceTerms`, isPersistent: true }),
});

export const selectAcceptanceTerm = (state: StoreState) => selectResult(state, 'acceptanceTerm');

/** Whether the person still has to accept the terms; false until the person's record has loaded. */
export const selectMustAccept = (state: StoreState) => {
  const { userId, acceptanceTerm } = selectUser(state);
  return userId !== undefined && acceptanceTerm !== true;
};

/** Whether the person has accepted the terms, or the company has none. Other dialogs open only after that. */
export function selectIsTermSettled(state: StoreState): boolean {
  const isKnown = 'result' in selectEntity(state, 'acceptanceTerm');
  return selectUser(state).acceptanceTerm === true || (isKnown && !selectAcceptanceTerm(state)?.status);
}

/** The learner's role in the first track, which the service expects whenever a person's record is saved. */
function tracksOf(state: StoreState) {
  const [track] = selectCompetitionTracks(state);
  if (!track?.perfilTrack) return {};
  return { tracks: [{ game_profile_id: Number(track.perfilTrack), track_id: Number(track.trackId) }] };
}

/** Saves that the person accepts the terms. After a failure, shows a notice and rejects. */
export const acceptTerm = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const state = getState();
  const { customerId } = selectIdentity(state);
  const signOuts = signOutCount();
  const user = camelCaseKeys(
    await dispatch(fetchOwnRecord()).catch((error) => handleRequestError(error, dispatch)),
  ) as User;
  const record = {
    ...user,
    customerId,
    acceptance_term: true,
    acceptanceTerm: true,
    date_acceptance_term: new Date().toISOString(),
    profile_adm_id: user.profileAdmId,
    external_code: user.externalCode,
    registration_date: user.registrationDate,
    language_id: user.languageId,
    groups: user.groups?.map(({ groupId }) => groupId),
    ...tracksOf(state),
  };
  await dispatch(putUser(record));
  // After a sign-out, the store may hold another person's data.
  if (signOutCount() !== signOuts) return;
  dispatch(mergeEntityResult('user', { acceptanceTerm: true }));
  dispatch(renewUser());
};
