import { navigate } from '../addresses/navigation';
import { sameId } from '../legacy';
import { selectCompetitionSetting, selectInstanceSettingEnabled } from '../settings';
import { selectIdentity } from '../store/auth';
import type { AppThunk, StoreState } from '../store/store';
import { dismissAlert, selectUi, showAlert } from '../store/ui';
import { secondsToClock } from '../time/clocks';
import { translateAsync } from '../translation/translate';
import { setAnswerAtHand } from './answerClaims';
import { readAnswerDraft, typedIn } from './answerDrafts';
import { setCompetitionRoundClosed } from './attemptRecords';
import { selectCurrentActivities, selectCurrentRound } from './currentRound';
import { refreshTimeLeft } from './loads';
import { sendOfflineAnswers } from './sendOfflineAnswers';
import { hasTimer, selectHasTimeLeft, selectIsStopwatchVisible } from './timeLimit';

type Id = string | number;

function selectWarnsBeforeLeaving(state: StoreState): boolean {
  const settingId = 'enable_alert_go_track';
  return selectInstanceSettingEnabled(state, 'enable_new_environment_screen')
    ? selectCompetitionSetting(state, settingId)?.enabled === true
    : selectInstanceSettingEnabled(state, settingId) === true;
}

/**
 * Returns the warning to show before people leave a module whose time is running or whose activities are not
 * all done.
 */
const leaveWarning = (): AppThunk<Promise<string | undefined>> => async (dispatch, getState) => {
  const state = getState();
  const round = selectCurrentRound(state);
  const text = (key: string) => dispatch(translateAsync(key));

  if (selectIsStopwatchVisible(state, round)) {
    const left = selectUi(state).roundTimeLeft ?? 0;
    const amount =
      left >= 60
        ? `${secondsToClock(left)} ${await text('vyx.activ.QuitMinutes')}`
        : `${left} ${await text('vyx.activ.QuitSeconds')}`;
    return `${await text('vyx.activ.QuitMission')} ${amount}`;
  }
  if (round.status === 'current' && selectWarnsBeforeLeaving(state)) {
    return text('vyx.activ.warnactivitiesnotdone');
  }
};

/**
 * Leaves the module that the learner is playing and opens its track, or the environment if the module names
 * no track. With `replace`, Back doesn't return to the module.
 */
export const goTrack =
  (competitionId: Id, options?: { replace: boolean }): AppThunk =>
  (_, getState) => {
    const { trackId } = selectCurrentRound(getState());
    const environment = `/competition/${competitionId}`;
    navigate(trackId ? `${environment}/track/${trackId}` : environment, options);
  };

/** Calls `open`, which leads to another page, but asks first if the learner would lose time or work. */
export const checkLeaving =
  (open: () => void): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const message = await dispatch(leaveWarning());
    if (message) dispatch(showAlert({ message, onConfirm: open }));
    else open();
  };

/** Goes back to the track, but asks first if the learner would lose time or work. */
export const checkGoTrack =
  (competitionId: Id): AppThunk<Promise<void>> =>
  (dispatch) =>
    dispatch(checkLeaving(() => dispatch(goTrack(competitionId))));

/** Returns the texts that the learner has typed in the open module but not sent. */
const unsentTexts = (): AppThunk<string> => (_, getState) => {
  const place = { ...selectIdentity(getState()), attemptId: selectCurrentRound(getState()).attemptID ?? 0 };
  return selectCurrentActivities(getState())
    .map(({ activityId }) => typedIn(readAnswerDraft({ ...place, activityId })))
    .filter(Boolean)
    .join('\n\n');
};

/**
 * Ends the attempt when its time has run out on this device. First sends waiting answers and asks the
 * service, which may have granted more time.
 */
export const closeRound =
  (competitionId: Id, activityId: Id | undefined, uploadsOver: Promise<unknown>): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { attemptID, roundId } = selectCurrentRound(getState());
    const ids = { ...selectIdentity(getState()), activityId, attemptId: attemptID, roundId, competitionId };
    const message = await dispatch(translateAsync('vyx.ui.timeisup'));
    await uploadsOver;
    setAnswerAtHand();
    await dispatch(sendOfflineAnswers());
    const isAsked = await dispatch(refreshTimeLeft(competitionId)).then(
      () => true,
      () => false,
    );
    const round = selectCurrentRound(getState());
    if (!sameId(round.attemptID, attemptID) || !hasTimer(round)) return;
    if (selectHasTimeLeft(getState(), round)) {
      // The alert that time is up may already show, although the service has granted more.
      if (selectUi(getState()).alert?.message === message) dispatch(dismissAlert());
      return;
    }
    if (isAsked) dispatch(setCompetitionRoundClosed(ids));
    const typed = dispatch(unsentTexts());
    dispatch(showAlert({ message, typed, onDismiss: () => dispatch(goTrack(competitionId)) }));
  };
