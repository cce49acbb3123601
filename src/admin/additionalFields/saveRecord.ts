import { type SaveNotices, save } from '~/core/requests/saves';
import type { AppThunk } from '~/core/store/store';

/**
 * Creates or changes a field or a category: the service uses the same request for both, and finds the record
 * by its guid.
 */
export const createOrChange = (
  customerId: string,
  path: string,
  data: object,
  notices: SaveNotices,
): AppThunk<Promise<unknown>> =>
  save({ url: `/${customerId}/${path}/create`, method: 'post', data }, notices);
