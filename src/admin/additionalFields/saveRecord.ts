import { type SaveNotices, save } from '~/core/http/saves';
import type { AppThunk } from '~/core/store/store';

/** Both kinds of record are known to the service by their guid: the same request makes and changes them. */
export const createOrChange = (
  customerId: string,
  path: string,
  data: object,
  notices: SaveNotices,
): AppThunk<Promise<unknown>> =>
  save({ url: `/${customerId}/${path}/create`, method: 'post', data }, notices);
