import { useEffect, useState } from 'react';
import { Navigate } from 'react-router';
import { fetchOwnEnvironments } from '~/core/environment/ownEnvironments';
import { loadUserRelated } from '~/core/environment/userRelated';
import { loadInstanceSettings, loadInstanceSystemSettings } from '~/core/instance/loads';
import { selectInstanceSystemSettings } from '~/core/instance/selectors';
import { selectInstanceSetting } from '~/core/settings';
import { selectIdentity } from '~/core/store/auth';
import { selectResult, selectResults } from '~/core/store/entities';
import { type AppThunk, type StoreState, useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTimeout } from '~/core/time/useTimeout';
import { loadUser } from '~/core/user/user';
import { LoadFailure } from '../loading/LoadFailure';
import { PageSpinner } from '../ui/display/PageSpinner';
import { landingAddress } from './landingAddress';
import { initPushNotification } from './pushNotifications';
import { hasSavedProfile } from './savedProfile';

const isEmpty = (entity: unknown) => Object.keys((entity ?? {}) as object).length === 0;

const LANDING_FACTS = ['instanceSettings', 'userRelated', 'userCompetitions', 'user'] as const;

/**
 * Loads the data that decides about the first page. If the store already has the data, only the settings are
 * loaded again.
 */
const loadLandingFacts = (): AppThunk<Promise<unknown>> => (dispatch, getState) => {
  const state = getState();
  const { customerId, userId } = selectIdentity(state);
  const { instanceSystemSettings } = state.entities;
  return Promise.all([
    dispatch(loadInstanceSettings(customerId)),
    isEmpty(selectResult(state, 'userRelated')) && dispatch(loadUserRelated(customerId, userId)),
    dispatch(fetchOwnEnvironments()),
    isEmpty(selectResult(state, 'user')) && dispatch(loadUser(customerId, userId)),
    isEmpty(instanceSystemSettings) && dispatch(loadInstanceSystemSettings(customerId)),
  ]);
};

const selectLandingAddress = (state: StoreState) =>
  landingAddress({
    competitions: selectResults(state, 'userCompetitions'),
    user: selectResult(state, 'user'),
    isFirstAccess:
      selectResult(state, 'userRelated')?.isFirstAccess === true && !hasSavedProfile(selectIdentity(state)),
    mustConfirmEmail: selectInstanceSystemSettings(state).system_force_user_confirm_email_address,
    firstLoginSetting: selectInstanceSetting(state, 'redirect_to_url_after_first_login'),
  });

/**
 * Whether the store has all data that decide which page opens first. Older data that were stored on the
 * device are enough.
 */
const selectKnowsFacts = (state: StoreState) =>
  LANDING_FACTS.every((name) => !isEmpty(state.entities[name])) &&
  // The device never keeps `instanceSystemSettings`, which only concern people without an e-mail address.
  (Boolean(selectResult(state, 'user')?.email) || !isEmpty(state.entities.instanceSystemSettings));

/** Time to wait for the service until older data from the device may decide which page opens. */
const KEPT_AFTER_MS = 5_000;
/** Time to wait for the service until people whose device has no older data are offered another try. */
const GIVE_UP_AFTER_MS = 15_000;

/** Opens a person's first page after the sign-in. */
export function SignedInRedirect() {
  const dispatch = useAppDispatch();
  const [isAnswered, setIsAnswered] = useState(false);
  const [mayUseKept, setMayUseKept] = useState(false);
  const [isLate, setIsLate] = useState(false);
  const knowsFacts = useAppSelector(selectKnowsFacts);
  const address = useAppSelector(selectLandingAddress);
  useTimeout(() => setMayUseKept(true), KEPT_AFTER_MS);
  useTimeout(() => setIsLate(true), GIVE_UP_AFTER_MS);

  useEffect(() => {
    let isShown = true;
    dispatch(loadLandingFacts()).then(() => isShown && setIsAnswered(true));
    dispatch(initPushNotification());
    return () => {
      isShown = false;
    };
  }, [dispatch]);

  const isReady = isAnswered || (mayUseKept && knowsFacts);
  if (isLate && !isReady) return <LoadFailure />;
  return (
    <>
      {isReady && <Navigate to={address} replace />}
      <PageSpinner />
    </>
  );
}
