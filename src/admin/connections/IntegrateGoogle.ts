import { connectionEditor } from './connectionEditor';
import { CHOSEN_TOGETHER, newcomerElements, readSignIn, type SignInValues, savesNewcomers } from './signIn';

/** Signs people in with their company's Google accounts. */
export default connectionEditor<'googleSignIn', SignInValues>({
  command: 'integrate/google/all',
  form: 'editorIntegrateGoogleForm',
  block: 'IntegrateGoogle',
  about: {
    icon: ['fab', 'google'],
    text: 'vyx.admin.connections.GoogleText',
    points: ['vyx.admin.connections.GoogleSignIn', 'vyx.admin.connections.GoogleNewcomers'],
    notice: 'vyx.admin.connections.GoogleNotice',
    article: { label: 'vyx.admin.connections.GoogleArticle', address: 'azureArticleAddress' },
  },
  entity: 'googleSignIn',
  path: 'integrations/google/sso',
  read: readSignIn,
  start: { group_ids: [], track_profiles: [] },
  together: [CHOSEN_TOGETHER],
  elements: [
    { type: 'ToggleSwitch', name: 'status', label: 'vyx.admin.connections.GoogleOn', size: 'sm' },
    ...newcomerElements('vyx.admin.connections.GoogleNewcomersHelp'),
  ],
  ...savesNewcomers,
});
