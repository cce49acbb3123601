import { chunk } from 'es-toolkit';
import { storedFileAddress } from '~/core/files/fileAddresses';
import { save } from '~/core/requests/saves';
import { selectInstanceSettingEnabled } from '~/core/settings';
import { selectIdentity } from '~/core/store/auth';
import { selectResult } from '~/core/store/entities';
import type { AppThunk } from '~/core/store/store';
import { queryUsers } from '../../people/users';

/** Largest number of file addresses in one request. */
const AT_ONCE = 5000;

/**
 * For documents with watermarks, the service keeps a copy with each reader's name on it. Deletes these copies
 * after another document was saved.
 */
export const renewReaderCopies =
  (activityId: number | undefined, document: string | null | undefined): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const state = getState();
    // Compare with the document from when the form was opened. After a save whose response was lost, the
    // service already has the new document, so no change would show.
    const before = selectResult(state, 'activityTypeReading')?.file;
    if (!before || before === document || !selectInstanceSettingEnabled(state, 'enable_water_mark')) return;
    const { customerId } = selectIdentity(state);
    const { results = [] } = await dispatch(queryUsers(customerId, {}));
    const copies = results.map(({ login }) =>
      storedFileAddress(`${customerId}/pdf`, `${activityId}_${login}.pdf`),
    );
    for (const data of chunk(copies, AT_ONCE)) {
      const url = `/${customerId}/fileManager/purgeCache`;
      await dispatch(save({ url, method: 'post', data }, { silent: true }));
    }
  };
