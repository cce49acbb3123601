import type { AppThunk } from '~/core/store/store';
import { showAlert } from '~/core/store/ui';
import { fillPlaceholders } from '~/core/translation/placeholders';
import { translateAsync } from '~/core/translation/translate';

/** The records that something is done to: how many, and what the first is called. */
export interface Meant {
  count: number;
  name?: string;
}

/** Which one is meant, or how many are. */
export const tellWhich =
  ({ count, name }: Meant): AppThunk<Promise<string>> =>
  async (dispatch) =>
    count === 1 && name
      ? name
      : fillPlaceholders(await dispatch(translateAsync('vyx.admin.Table.Selected')), { count });

/** Asks before something is done to records, and says to which one, or to how many. */
export const askAbout =
  (question: string, meant: Meant, act: () => void): AppThunk =>
  async (dispatch) => {
    const [which, text] = await Promise.all([dispatch(tellWhich(meant)), dispatch(translateAsync(question))]);
    dispatch(showAlert({ message: `${which}. ${text}`, onConfirm: act }));
  };
