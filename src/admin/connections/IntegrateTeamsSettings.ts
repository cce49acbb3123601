import { connectionEditor } from './connectionEditor';
import { trimIds } from './signIn';

/** The company's application at Microsoft, which creates meetings. */
export interface TeamsAppSettings {
  client_id?: string;
  tenant?: string;
  client_secret?: string;
  status?: boolean;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    teamsSettings: ResultBody<TeamsAppSettings>;
  }
}

/** Fields are required only while the connection is switched on. */
const missing = (key: string, field: 'client_id' | 'tenant') => (values: TeamsAppSettings) =>
  values.status && !values[field] ? key : undefined;

export default connectionEditor<'teamsSettings', TeamsAppSettings>({
  command: 'integrate/teams/settings',
  form: 'editorIntegrateTeamsSettings',
  block: 'IntegrateTeamsSettings',
  about: {
    icon: 'video',
    text: 'vyx.admin.connections.TeamsText',
    points: ['vyx.admin.connections.TeamsMeetings'],
    notice: 'vyx.admin.connections.AzureNotice',
    article: { label: 'vyx.admin.connections.AzureArticle', address: 'azureArticleAddress' },
  },
  entity: 'teamsSettings',
  path: 'integrations/teams/settings',
  read: (settings) => settings,
  start: {},
  send: trimIds,
  // If two administrators change these ids at the same time, keep all from one person. An empty secret is no
  // change: the service never returns the stored one.
  together: ({ own }) => [
    ['client_id', 'tenant', ...(own.client_secret ? (['client_secret'] as const) : [])],
  ],
  elements: [
    {
      type: 'InputText',
      name: 'client_id',
      label: 'Client Id',
      check: missing('vyx.admin.connections.ClientIdMissing', 'client_id'),
    },
    {
      type: 'InputText',
      name: 'tenant',
      label: 'Tenant Id',
      check: missing('vyx.admin.connections.TenantMissing', 'tenant'),
    },
    { type: 'InputPassword', name: 'client_secret', label: 'Client Secret' },
  ],
});
