import type { AppThunk } from '~/core/store/store';
import { showAlert } from '~/core/store/ui';
import { fillPlaceholders } from '~/core/translation/placeholders';
import { translateAsync } from '~/core/translation/translate';

/** The records that an action applies to; `name` is that of the first. */
interface Meant {
  count: number;
  name?: string;
}

/** The name of a single record, or "3 selected". */
export const tellWhich =
  ({ count, name }: Meant): AppThunk<Promise<string>> =>
  async (dispatch) =>
    count === 1 && name
      ? name
      : fillPlaceholders(await dispatch(translateAsync('vyx.admin.Table.Selected')), { count });

/**
 * Asks for confirmation, and names the record or the number of records. `loss` is the translation key of a
 * text about what people may lose.
 */
export const askAbout =
  (question: string, meant: Meant, act: () => void, loss?: string): AppThunk =>
  async (dispatch) => {
    const keys = loss ? [question, loss] : [question];
    const [which, ...texts] = await Promise.all([
      dispatch(tellWhich(meant)),
      ...keys.map((key) => dispatch(translateAsync(key))),
    ]);
    dispatch(showAlert({ message: `${which}. ${texts.join('\n\n')}`, onConfirm: act }));
  };
