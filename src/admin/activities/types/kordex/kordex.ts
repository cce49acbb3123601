import { activityEditor } from '../../activityEditor';
import { KordexFrame } from './KordexFrame';

/** A course made in the authoring tool, and played like an uploaded package. */
export default activityEditor({
  type: 'kordex',
  words: 'ActivityFormScorm',
  picture: 'never',
  startsPermissionAnew: true,
  basic: [{ tab: 'parameters', component: KordexFrame, names: { file: 'vyx.admin.Tabs.TabParameters' } }],
  start: { file: null, full_file_name: null },
  together: [['parameters', 'file', 'full_file_name']],
});
