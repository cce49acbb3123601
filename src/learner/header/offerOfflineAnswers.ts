import { isOnline } from '~/core/platform';
import { sendOfflineAnswers } from '~/core/round/answers';
import { clearOfflineAnswers, hasOfflineAnswers } from '~/core/round/offlineAnswers';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { showAlert } from '~/core/store/ui';
import { translateAsync } from '~/core/translation/translate';

/** With a network and a session again, the learner decides about the answers that the device kept meanwhile. */
export const offerOfflineAnswers = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const owner = selectIdentity(getState());
  if (!isOnline() || !hasOfflineAnswers(owner)) return;
  dispatch(
    showAlert({
      message: await dispatch(translateAsync('vyx.ui.offlineanswers')),
      onConfirm: () => dispatch(sendOfflineAnswers(owner)),
      onDismiss: () => clearOfflineAnswers(owner),
      // Only a clear "no" throws answers away; the question comes again.
      onEscape: () => {},
    }),
  );
};
