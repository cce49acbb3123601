import { camelCaseKeys } from '~/core/http/camelCaseKeys';
import { handleRequestError } from '~/core/http/saves';
import { defineLoad } from '~/core/loads/defineLoad';
import { signOutCount } from '~/core/session/logout';
import { selectIdentity } from '~/core/store/auth';
import { defineEntityShape, mergeEntityResult, selectEntity, selectResult } from '~/core/store/entities';
import type { AppThunk, StoreState } from '~/core/store/store';
import { selectCompetitionTracks } from '~/core/tracks/selectors';
import { renewUser } from '~/core/user/renewUser';
import { selectUser, type User } from '~/core/user/user';
import { fetchOwnRecord, putUser } from '~/core/user/userRecords';

type Id = string | number;

/** What a company's people agree to before they learn. */
export interface AcceptanceTermRecord {
  acceptanceTermId: number;
  /** markup */
  acceptanceTermText: string;
  /** in force */
  status: boolean;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    acceptanceTerm: ResultBody<AcceptanceTermRecord>;
  }
}

// A company without terms answers with nothing at all, which is to be told from no answer yet.
defineEntityShape('acceptanceTerm', { read: (body) => ({ result: null, ...(body as object) }) });

export const loadAcceptanceTerms = defineLoad({
  entity: 'acceptanceTerm',
  request: (customerId: Id) => ({ url: `/${customerId}/AcceptanceTerms`, isPersistent: true }),
});

export const selectAcceptanceTerm = (state: StoreState) => selectResult(state, 'acceptanceTerm');

/** True for people who have not agreed yet; false until their record says so. */
export const selectMustAccept = (state: StoreState) => {
  const { userId, acceptanceTerm } = selectUser(state);
  return userId !== undefined && acceptanceTerm !== true;
};

/** Whether nothing more is to be agreed to. Until then nothing else should ask for an answer over the page. */
export function selectIsTermSettled(state: StoreState): boolean {
  const isKnown = 'result' in selectEntity(state, 'acceptanceTerm');
  return selectUser(state).acceptanceTerm === true || (isKnown && !selectAcceptanceTerm(state)?.status);
}

/** The part that the learner plays in a track travels along where it is known. */
function tracksOf(state: StoreState) {
  const [track] = selectCompetitionTracks(state);
  if (!track?.perfilTrack) return {};
  return { tracks: [{ game_profile_id: Number(track.perfilTrack), track_id: Number(track.trackId) }] };
}

/** Keeps with the person that they agree. Rejects when that has failed, which a notice has told by then. */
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
  // After a sign-out the store belongs to the next person.
  if (signOutCount() !== signOuts) return;
  dispatch(mergeEntityResult('user', { acceptanceTerm: true }));
  dispatch(renewUser());
};
