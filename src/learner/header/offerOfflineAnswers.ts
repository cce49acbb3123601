import { isNativeApp } from '~/core/nativeShell';
import { isOnline } from '~/core/platform';
import { sendOfflineAnswers } from '~/core/round/answers';
import { clearOfflineAnswers, hasOfflineAnswers } from '~/core/round/offlineAnswers';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { showAlert } from '~/core/store/ui';

const QUESTION =
  'Você possui atividades respondidas enquanto estava offline. Confirme para enviá-las, ou cancele para descartá-las.';

/** Once the mobile shell has a network again, the learner decides about the answers that it kept meanwhile. */
export const offerOfflineAnswers = (): AppThunk => (dispatch, getState) => {
  const owner = selectIdentity(getState());
  if (!isNativeApp() || !isOnline() || !hasOfflineAnswers(owner)) return;
  dispatch(
    showAlert({
      message: QUESTION,
      onConfirm: () => dispatch(sendOfflineAnswers(owner)),
      onDismiss: () => clearOfflineAnswers(owner),
    }),
  );
};
