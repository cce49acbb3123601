/*
 * Sends a questionnaire's answers and turns the result into what the learner sees. An outcome
 * without a `reason` ends quietly, while one with a `reason` reloads the round and reports the
 * typed answers as rejected. A thrown error is logged, then shown as the sign-in form or as a
 * notice.
 */
import { failedResponseOf } from '~/core/http/apiError';
import { logFailure } from '~/core/log';
import { addNotificationError } from '~/core/notifications/notices';
import type { FormAnswerMap } from '~/core/questionnaire/answers';
import { storeFormAnswers } from '~/core/questionnaire/storeFormAnswers';
import { typedIn } from '~/core/round/answerDrafts';
import { tellRejected } from '~/core/round/answerOutcome';
import { refreshRound } from '~/core/round/loads';
import { signInAgain } from '~/core/session/signInAgain';
import type { AppThunk } from '~/core/store/store';
import { translateAsync } from '~/core/translation/translate';

/**
 * Stores the answers of a questionnaire that can't be handed in yet. A failure loses nothing: its draft
 * stays.
 */
export const storeIncomplete =
  (ids: Parameters<typeof storeFormAnswers>[0], answers: FormAnswerMap): AppThunk<Promise<void>> =>
  async (dispatch) => {
    try {
      const outcome = await dispatch(storeFormAnswers(ids, answers));
      if (!('reason' in outcome)) return;
      // Not awaited, so a failed refresh is only logged and can't reach the catch below, which
      // would report unsaved answers.
      dispatch(refreshRound(ids.competitionId)).catch(logFailure);
      dispatch(tellRejected([{ ...outcome, typed: typedIn(answers) }]));
    } catch (error) {
      logFailure(error);
      if (failedResponseOf(error).status === 401) dispatch(signInAgain());
      else dispatch(addNotificationError(await dispatch(translateAsync('vyx.ui.formnotsaved'))));
    }
  };
