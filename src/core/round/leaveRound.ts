import { secondsToClock } from '../clocks';
import { navigate } from '../navigation';
import { selectCompetitionSetting, selectInstanceSettingEnabled } from '../settings';
import type { AppThunk, StoreState } from '../store/store';
import { selectUi, showAlert } from '../store/ui';
import { translateAsync } from '../translation/translate';
import { selectCurrentRound } from './currentRound';
import { selectIsStopwatchVisible } from './timeLimit';

type Id = string | number;

function selectWarnsBeforeLeaving(state: StoreState): boolean {
  const settingId = 'enable_alert_go_track';
  return selectInstanceSettingEnabled(state, 'enable_new_environment_screen')
    ? selectCompetitionSetting(state, settingId)?.enabled === true
    : selectInstanceSettingEnabled(state, settingId) === true;
}

/** Why leaving now would cost the learner something; nothing when it would not. */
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

/** Goes back from the module in play to its track; asks first when time or work would be lost. */
export const checkGoTrack =
  (competitionId: Id): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { trackId } = selectCurrentRound(getState());
    const track = trackId
      ? `/competition/${competitionId}/track/${trackId}`
      : `/competition/${competitionId}`;
    const message = await dispatch(leaveWarning());
    if (message) dispatch(showAlert({ message, onConfirm: () => navigate(track) }));
    else navigate(track);
  };
