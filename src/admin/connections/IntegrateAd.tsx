/*
 * Defines the editor for signing in through a company's LDAP directory, and copes with directory
 * data that could not be loaded. readDirectory merges the credentials, the tenant's `ldapDetails`
 * and the `isUnread` mark into one set of form values. That mark then steers the rest: it replaces
 * the directory's fields with a warning, makes `check` refuse a form that is switched on, and
 * keeps `store` from writing the tenant. Otherwise `store` sends the tenant and the credentials
 * one after the other, in an order that depends on `status`.
 */
import { omit } from 'es-toolkit';
import { save } from '~/core/requests/saves';
import { selectEntity, selectResult } from '~/core/store/entities';
import type { StoreState } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import type { FormElement } from '../kit/form/elements';
import { connectionEditor } from './connectionEditor';
import { CREDENTIALS, type DirectoryCredentials, loadTenant, saveTenant } from './directory';

/**
 * Combines the credentials with the tenant's details as flat fields. `isUnread` has no input of
 * its own; it is among the values because prerequisites and `check` look there.
 */
interface DirectoryValues extends DirectoryCredentials {
  ldapPath?: string;
  baseDN?: string;
  username?: string;
  password: string;
  rejectUnauthorized?: boolean;
  /** true if the directory's connection data could not be loaded */
  isUnread: boolean;
}

/**
 * Both conditions must hold, so the fields stay hidden when the directory is unread. Empty inputs
 * would otherwise look as if nothing were stored. The warning has the opposite condition on
 * `isUnread`, so the two don't appear together.
 */
const isOn: Pick<FormElement<DirectoryValues>, 'prerequisites'> = {
  prerequisites: [
    { field: 'status', value: true },
    { field: 'isUnread', value: false },
  ],
};

/**
 * Serves both as the warning in the form and as the message when saving is refused.
 */
const UNREAD = 'vyx.admin.connections.DirectoryUnread';

/**
 * A tenant without the `isUnread` mark counts as read. The password starts empty whatever is
 * stored, and a missing `rejectUnauthorized` stays undefined instead of becoming false, because
 * `store` treats the two differently.
 */
function readDirectory(credentials: DirectoryCredentials, state: StoreState): DirectoryValues {
  const { ldapDetails, isUnread = false } = selectEntity(state, 'directoryTenant');
  const { url, baseDN, username, tslOptions } = ldapDetails ?? {};
  const { rejectUnauthorized } = tslOptions ?? {};
  return {
    ...credentials,
    status: credentials.status ?? false,
    provisioning: credentials.provisioning ?? false,
    ldapPath: url,
    baseDN,
    username,
    rejectUnauthorized,
    password: '',
    isUnread,
  };
}

/**
 * Takes the place of the directory's fields while the sign-in is on but its data could not be
 * loaded.
 */
function Unread() {
  const t = useTranslate();
  return (
    <div className="FormEngine__Field">
      <MessageAlert type="warning">{t(UNREAD)}</MessageAlert>
    </div>
  );
}

/** Signs people in with the logins and passwords of their company's own network. */
export default connectionEditor<'activeDirectoryCredentials', DirectoryValues>({
  command: 'integrate/ad/all',
  form: 'editorIntegrateAdForm',
  block: 'IntegrateAd',
  about: {
    icon: ['fab', 'microsoft'],
    text: 'vyx.admin.IntegrateAd.Integration',
    points: ['vyx.admin.IntegrateAd.Possibility'],
    notice: 'vyx.admin.IntegrateAd.Set',
    article: { label: 'vyx.admin.IntegrateAd.Instructions', address: 'directoryArticleAddress' },
  },
  entity: CREDENTIALS,
  path: CREDENTIALS,
  parts: [{ entity: 'directoryTenant', load: loadTenant }],
  // Without stored credentials, an empty object lets readDirectory fill in its defaults, such as a
  // `status` of false.
  find: (state) => selectResult(state, CREDENTIALS) ?? {},
  read: readDirectory,
  start: {},
  together: [['ldapPath', 'baseDN', 'domain', 'username', 'password']],
  elements: [
    {
      type: 'ToggleSwitch',
      name: 'status',
      label: 'vyx.admin.IntegrateAdWrapped.enableAuthenticationADLdap',
      size: 'sm',
    },
    {
      component: Unread,
      prerequisites: [
        { field: 'status', value: true },
        { field: 'isUnread', value: true },
      ],
    },
    {
      ...isOn,
      type: 'InputText',
      name: 'ldapPath',
      label: 'vyx.admin.IntegrateAdWrapped.urlLdap',
      placeholder: 'xxx.xxx.xxx.xxx',
      required: 'vyx.admin.useIntegrationADLdap.ldapPath',
    },
    {
      ...isOn,
      type: 'InputText',
      name: 'baseDN',
      label: 'vyx.admin.IntegrateAdWrapped.baseDN',
      placeholder: 'DN=grupoempresa,DC=local',
      required: 'vyx.admin.useIntegrationADLdap.BaseDN',
    },
    {
      ...isOn,
      type: 'InputText',
      name: 'domain',
      label: 'vyx.admin.IntegrateAdWrapped.domain',
      placeholder: 'grupoempresa.local',
      required: 'vyx.admin.useIntegrationADLdap.domain',
    },
    {
      ...isOn,
      type: 'InputText',
      name: 'username',
      label: 'vyx.admin.IntegrateAdWrapped.username',
      placeholder: 'servico@grupoempresa.local',
      required: 'vyx.admin.useIntegrationADLdap.userName',
    },
    {
      ...isOn,
      type: 'InputPassword',
      name: 'password',
      label: 'vyx.admin.IntegrateAdWrapped.password',
      help: 'vyx.admin.IntegrateAdWrapped.passwordHelp',
    },
    {
      ...isOn,
      type: 'ToggleSwitch',
      name: 'rejectUnauthorized',
      label: 'vyx.admin.IntegrateAdWrapped.ldaps',
      size: 'sm',
    },
    {
      ...isOn,
      type: 'ToggleSwitch',
      name: 'provisioning',
      label: 'vyx.admin.IntegrateAdWrapped.ldapAutoRegister',
      size: 'sm',
    },
  ],
  spent: { password: '' },
  // Refuses only the combination of both. Switching the sign-in off must stay possible when the
  // directory is unread, and `store` then sends nothing but the credentials.
  check: ({ status, isUnread }) => (status && isUnread ? UNREAD : undefined),
  store({ customerId }, values, { state }, notices) {
    const { ldapPath, baseDN, username, password, rejectUnauthorized, isUnread } = values;
    // Missing details can mean that there is no directory or that loading it failed, and this
    // value is true in both cases. That is why the tenant's request below also depends on
    // `isUnread`: without that test, an unread directory with a typed address would be saved as a
    // new one.
    const isNew = !selectEntity(state, 'directoryTenant').ldapDetails;
    // For a new directory, an untouched switch gives false and a chosen one true. For an existing
    // one, the form's value passes through unchanged, undefined included.
    const ldapDetails = {
      url: ldapPath,
      baseDN,
      username,
      password: password || undefined,
      // Some older connections lack this field, and must stay without it: `false` would make them accept any
      // certificate.
      tslOptions: { rejectUnauthorized: isNew ? rejectUnauthorized === true : rejectUnauthorized },
    };
    // `isUnread` describes only this loading of the form, so it is left out of what is stored. An
    // empty password becomes undefined, so that it doesn't count as a new one.
    const credentials = { ...omit(values, ['isUnread']), password: password || undefined };
    // Switched on with readable data, this holds the tenant and then the credentials. Switched
    // off, the same two are reversed. An unread directory leaves the credentials alone, where the
    // order no longer matters.
    const saves = [
      // Don't save connection data that could not be loaded, nor new data without a server's address.
      ...(isUnread || (isNew && !ldapPath)
        ? []
        : [saveTenant({ id: customerId, name: customerId, ldapDetails }, isNew)]),
      save({ url: `/${customerId}/${CREDENTIALS}`, method: 'put', data: credentials }, notices),
    ];
    // Switch the sign-in on only after the connection data are saved, so that people aren't sent to an
    // unreachable directory. Switch it off first, because saving the data may fail.
    if (!values.status) saves.reverse();
    // Sends the requests strictly one by one. A rejected one ends the loop, so on switching on, a
    // failed save of the tenant keeps the credentials from being sent.
    return async (dispatch) => {
      for (const one of saves) await dispatch(one);
    };
  },
});
