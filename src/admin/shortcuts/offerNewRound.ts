/*
 * Lets the right to the screen for new modules decide both the text of an alert and whether
 * confirming it leads anywhere.
 */
import { navigate } from '~/core/addresses/navigation';
import type { AppThunk } from '~/core/store/store';
import { showAlert } from '~/core/store/ui';
import { translateAsync } from '~/core/translation/translate';
import { type EditorParams, editorQuery } from '~/shell/routes/useEditorRoute';
import { isScreenOffered } from '../rights';
import { screenInUse } from '../screensV2';

/**
 * Tells administrators that the chosen place on a track's page has no module yet, and offers to create one.
 */
export const offerNewRound =
  (pathname: string, params: EditorParams): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    // The right is checked for the screen in use, and the same screen goes into the address, so
    // the offer and the link can't differ. Without the right, `onConfirm` is null and the alert
    // only informs.
    const screen = screenInUse(getState(), 'round/add');
    const isOffered = isScreenOffered(getState(), screen);
    const message = isOffered ? 'vyx.track.thereisnomissionadmin' : 'vyx.track.thereisnomission';
    dispatch(
      showAlert({
        message: await dispatch(translateAsync(message)),
        onConfirm: isOffered ? () => navigate(pathname + editorQuery(screen, params)) : null,
      }),
    );
  };
