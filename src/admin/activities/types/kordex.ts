import { activityEditor } from '../activityEditor';
import { KordexFrame } from './kordex/KordexFrame';

/** A course that is made here, in the authoring tool, and played like a packaged one. */
export default activityEditor({
  type: 'kordex',
  name: 'Kordex',
  words: 'ActivityFormScorm',
  picture: 'never',
  startsPermissionAnew: true,
  basic: [{ tab: 'parameters', component: KordexFrame, names: { file: 'vyx.admin.Tabs.TabParameters' } }],
  start: { file: null, full_file_name: null },
  together: [['parameters', 'file', 'full_file_name']],
});
