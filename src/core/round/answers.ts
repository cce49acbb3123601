import { failedResponseOf } from '../http/apiError';
import { webServiceRequest } from '../http/httpClients';
import { NetworkError } from '../loads/loadEntity';
import { isNativeApp } from '../nativeShell';
import { addNotificationError, addNotificationSuccess, addNotificationWarning } from '../notices';
import { isOnline } from '../platform';
import { logout } from '../session/logout';
import { setEntity } from '../store/entities';
import { requestFailed, requestStarted, requestSucceeded } from '../store/services';
import type { AppThunk } from '../store/store';
import {
  listOfflineAnswers,
  type OfflineAnswer,
  removeOfflineAnswer,
  saveOfflineAnswer,
} from './offlineAnswers';
import type { RoundPayload } from './payload';

export interface RoundAnswerRequest {
  customerId: string;
  userId: string | number;
  activityId: string | number;
  attemptId: string | number;
  roundId: string | number;
  competitionId: string | number;
  /** the answer in the activity type's own format */
  xmlData: string;
  /** seconds of the module's time limit used so far */
  time: number;
  /** 1 for a final answer, 0 for a report of progress */
  corrected?: 0 | 1;
}

const ENTITY = 'competitionRoundAnswer';

/** Posts one answer; resolves with the module brought up to date. */
const postAnswer =
  (answer: RoundAnswerRequest | OfflineAnswer): AppThunk<Promise<RoundPayload>> =>
  async (_, getState) => {
    if (!isOnline()) throw new NetworkError();
    const { data } = await webServiceRequest<RoundPayload>(
      {
        url: '/setAnswers.aspx',
        writes: true,
        params: { ...answer, returnFormat: 'json', isRunningInApp: isNativeApp() },
      },
      getState,
    );
    if (!data?.ROOT?.ROUND) throw new Error('Não foi possível enviar sua resposta. Tente novamente.');
    return data;
  };

function keptOnDevice(answer: RoundAnswerRequest): boolean {
  if (!isNativeApp() || isOnline()) return false;
  try {
    saveOfflineAnswer(answer);
    return true;
  } catch (error) {
    console.error('Não foi possível salvar sua resposta offline', error);
    return false;
  }
}

/**
 * Sends an answer, or keeps it on the device while the mobile shell has no network. Rejects when it was neither
 * accepted nor kept, so that the answer stays with the learner.
 */
export const setCompetitionRoundAnswer =
  (answer: RoundAnswerRequest): AppThunk<Promise<'sent' | 'kept'>> =>
  async (dispatch) => {
    if (keptOnDevice(answer)) {
      dispatch(
        addNotificationWarning(
          'Sem conexão com internet. Sua resposta foi salva no aplicativo, acesse o aplicativo novamente quando estiver online para enviar sua resposta.',
        ),
      );
      return 'kept';
    }
    dispatch(requestStarted(ENTITY));
    try {
      dispatch(setEntity(ENTITY, await dispatch(postAnswer(answer))));
      dispatch(requestSucceeded(ENTITY));
      return 'sent';
    } catch (error) {
      dispatch(requestFailed(ENTITY, error));
      if (failedResponseOf(error).status === 401) dispatch(logout());
      dispatch(addNotificationError((error as Error).message));
      throw error;
    }
  };

/**
 * Re-sends one kept answer and forgets it once it is accepted. The reply stays out of the store: somebody may be
 * playing another module by now.
 */
export const setCompetitionRoundAnswerOffline =
  (answer: OfflineAnswer): AppThunk<Promise<void>> =>
  async (dispatch) => {
    await dispatch(postAnswer({ ...answer, corrected: 1 }));
    removeOfflineAnswer(answer);
  };

/** Sends every answer that the signed-in person gave offline; those that fail stay for the next time. */
export const sendOfflineAnswers =
  (owner: Pick<RoundAnswerRequest, 'customerId' | 'userId'>): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const posts = listOfflineAnswers(owner).map((answer) =>
      dispatch(setCompetitionRoundAnswerOffline(answer)),
    );
    const results = await Promise.allSettled(posts);
    dispatch(
      results.every(({ status }) => status === 'fulfilled')
        ? addNotificationSuccess('Respostas enviadas com sucesso')
        : addNotificationError('Não foi possível enviar suas respostas. Tente novamente mais tarde.'),
    );
  };
