/*
 * Defines the editor for signing in through a company's LDAP directory, whose data live in two
 * places: the sign-in's credentials and the directory's tenant with its `ldapDetails`. Both are
 * loaded, and readDirectory merges them into one flat set of form values. On saving, `store`
 * splits these values again into up to two requests, whose order depends on whether the sign-in is
 * being switched on or off.
 */
import { save } from '~/core/http/saves';
import { selectEntity, selectResult } from '~/core/store/entities';
import type { StoreState } from '~/core/store/store';
import type { FormElement } from '../form/elements';
import { connectionEditor } from './connectionEditor';
import { CREDENTIALS, type DirectoryCredentials, loadTenant, saveTenant } from './directory';

/**
 * Adds the tenant's `ldapDetails` to the credentials as flat fields. `ldapPath` stands for
 * `ldapDetails.url`, and `rejectUnauthorized` comes from the nested `tslOptions`.
 */
interface DirectoryValues extends DirectoryCredentials {
  ldapPath?: string;
  baseDN?: string;
  username?: string;
  password: string;
  rejectUnauthorized?: boolean;
}

/**
 * Spread into each element that matters only while the sign-in is switched on.
 */
const isOn: Pick<FormElement<DirectoryValues>, 'prerequisites'> = {
  prerequisites: [{ field: 'status', value: true }],
};

/**
 * The password starts empty whatever is stored, so an empty one on saving means that nobody typed
 * a new one. `status` and `provisioning` fall back to false, but `rejectUnauthorized` stays
 * undefined if it is missing, because `store` must be able to tell that from false.
 */
function readDirectory(credentials: DirectoryCredentials, state: StoreState): DirectoryValues {
  const { url, baseDN, username, tslOptions } = selectEntity(state, 'directoryTenant').ldapDetails ?? {};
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
  };
}

/** The sign-in with the logins and passwords of a company's own network. */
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
  // Falls back to an empty object, so that a company without stored credentials still gets a form,
  // with the sign-in switched off.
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
  // Builds both requests first, then puts them in order, and returns a thunk that sends them.
  store({ customerId }, values, { state }, notices) {
    const { ldapPath, baseDN, username, password, rejectUnauthorized } = values;
    // Taken from the store and not from the form: a directory is new if no details were loaded for
    // it, whatever has been typed since.
    const isNew = !selectEntity(state, 'directoryTenant').ldapDetails;
    // With the switch untouched, a new directory gets `rejectUnauthorized: false`, while an
    // existing one without the field keeps undefined. An empty password becomes undefined, so that
    // it isn't passed on as a password of no characters.
    const ldapDetails = {
      url: ldapPath,
      baseDN,
      username,
      password: password || undefined,
      // Nobody has said it of some older ones, and that stays so.
      tslOptions: { rejectUnauthorized: isNew ? rejectUnauthorized === true : rejectUnauthorized },
    };
    const credentials = { ...values, password: password || undefined };
    // With the sign-in on, the order is directory, then credentials; with it off, credentials come
    // first. A new directory without an `ldapPath` leaves only the credentials, and reversing a
    // single request changes nothing.
    const saves = [
      // Whoever has no directory, and names none, needs no place for one.
      ...(isNew && !ldapPath ? [] : [saveTenant({ id: customerId, name: customerId, ldapDetails }, isNew)]),
      save({ url: `/${customerId}/${CREDENTIALS}`, method: 'put', data: credentials }, notices),
    ];
    // Nobody is sent to a directory that can't be reached, and it can be switched off when nothing else works.
    if (!values.status) saves.reverse();
    // Waits for each request before it sends the next. If one rejects, the loop ends and the later
    // one isn't sent, which is what gives the order its effect; sending both at once would lose
    // that.
    return async (dispatch) => {
      for (const one of saves) await dispatch(one);
    };
  },
});
