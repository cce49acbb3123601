import { connectionEditor } from './connectionEditor';
import { CHOSEN_TOGETHER, newcomerElements, readSignIn, type SignInValues, savesNewcomers } from './signIn';

/** Signs people in with their company's Microsoft accounts. */
export default connectionEditor<'microsoftSignIn', SignInValues>({
  command: 'integrate/microsoft/all',
  form: 'editorIntegrateMicrosoftForm',
  block: 'IntegrateMicrosoft',
  about: {
    icon: ['fab', 'microsoft'],
    text: 'vyx.admin.connections.MicrosoftText',
    points: ['vyx.admin.connections.MicrosoftSignIn', 'vyx.admin.connections.MicrosoftNewcomers'],
    notice: 'vyx.admin.connections.AzureNotice',
    article: { label: 'vyx.admin.connections.AzureArticle', address: 'azureArticleAddress' },
  },
  entity: 'microsoftSignIn',
  path: 'integrations/azureAd/sso',
  read: readSignIn,
  start: { group_ids: [], track_profiles: [] },
  together: [['client_id', 'tenant'], CHOSEN_TOGETHER],
  elements: [
    { type: 'ToggleSwitch', name: 'status', label: 'vyx.admin.connections.MicrosoftOn', size: 'sm' },
    {
      type: 'InputText',
      name: 'client_id',
      label: 'Client Id',
      required: 'vyx.admin.connections.ClientIdMissing',
      prerequisites: [{ field: 'status', value: true }],
    },
    {
      type: 'InputText',
      name: 'tenant',
      label: 'Tenant Id',
      required: 'vyx.admin.connections.TenantMissing',
      prerequisites: [{ field: 'status', value: true }],
    },
    ...newcomerElements('vyx.admin.connections.MicrosoftNewcomersHelp'),
  ],
  ...savesNewcomers,
});
