/*
 * Describes the list of Zoom accounts to `recordList`, with commands for adding and editing. In
 * `edit`, each parameter name is paired with a field name of `ZoomAccount`, so renaming a field
 * means changing both places.
 */
import { recordList } from '../kit/list/recordList';
import { loadZoomAccounts, type ZoomAccount } from './meetingAccounts';

/** The Zoom accounts with which the company holds classes. */
export default recordList<'zoomAccounts', ZoomAccount>({
  label: 'vyx.integration.newZoom',
  plural: 'vyx.integration.zoom',
  command: 'integrate/zoom/all',
  testId: 'ZoomUserList',
  entity: 'zoomAccounts',
  load: loadZoomAccounts,
  // Rows keep the service's snake_case keys, so they need no conversion.
  read: (account) => account,
  id: 'user_zoom_id',
  name: 'user_zoom',
  columns: { user_zoom_id: { label: '#' }, user_zoom: { label: 'vyx.admin.UserList.Email' } },
  add: { command: 'integrate/zoom/add' },
  edit: {
    command: 'integrate/zoom/edit',
    params: { userZoomId: 'user_zoom_id', userZoom: 'user_zoom' },
  },
});
