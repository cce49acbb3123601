/*
 * Asks an external page whether a module that takes place there is completed, and turns the answer
 * into a notice and, if it is, a return to the track. `finishOutsideRound` is the entry point: it
 * dispatches the request thunk, which reads the identity and the round from the store at the
 * moment it runs. Both steps share one catch, so a failed request ends in the save message of
 * `tellFailure`.
 */
import { isNativeApp } from '~/core/device/nativeShell';
import { webServiceRequest } from '~/core/http/httpClients';
import { addNotificationError, addNotificationSuccess } from '~/core/notifications/notices';
import { ERROR_SAVE_KEY, tellFailure } from '~/core/requests/failureMessages';
import { selectCurrentRound } from '~/core/round/currentRound';
import { goTrack } from '~/core/round/leaveRound';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';

interface OutsideRoundAnswer {
  is_completed: boolean;
  message: string;
}

const fetchOutsideRound =
  (competitionId: string, activityId: string): AppThunk<Promise<OutsideRoundAnswer>> =>
  async (_, getState) => {
    const { status, data } = await webServiceRequest<OutsideRoundAnswer>(
      {
        url: '/externals/TobrelUniversity.aspx',
        writes: true,
        params: {
          ...selectIdentity(getState()),
          activityId,
          roundId: selectCurrentRound(getState()).roundId,
          competitionId,
          returnFormat: 'json',
          isRunningInApp: isNativeApp(),
        },
      },
      getState,
    );
    // Turns another status into an exception, so that its body is never read as an answer.
    if (status !== 200) throw new Error('Ocorreu um erro ao salvar, tente novamente mais tarde.');
    return data;
  };

/**
 * Some modules take place on a page of the customer. Asks this page whether the learner has completed the
 * module, and if so, returns to the track.
 */
export const finishOutsideRound =
  (competitionId: string, activityId: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    try {
      const { is_completed, message } = await dispatch(fetchOutsideRound(competitionId, activityId));
      // A negative answer is no exception: the page's own message appears as an error notice and
      // the learner stays in the module.
      dispatch(is_completed ? addNotificationSuccess(message) : addNotificationError(message));
      if (is_completed) dispatch(goTrack(competitionId));
    } catch (error) {
      await dispatch(tellFailure(error, ERROR_SAVE_KEY));
    }
  };
