/*
 * Stores and returns the settings of a company's connections: identity providers, user directory,
 * course provider, Teams app and API clients. For identity providers, directory and course
 * provider the state has two parts. The details lie in `connectionsOf(instance)`, and the
 * connection counts as on while `findPlatform` finds an entry for it. Saving writes the details
 * and then calls `changePlatform`; reading joins both parts again. Companies that have saved
 * nothing get demo values, computed on each read until something is saved.
 */
import { randomBytes } from 'node:crypto';
import { pick } from 'es-toolkit';
import type { ApiClient } from '../../src/admin/connections/apiClients';
import type { CourseProviderSettings } from '../../src/admin/connections/courseProvider';
import { TOKENS } from '../../src/admin/connections/courseTokens';
import type { DirectoryCredentials, DirectoryTenant } from '../../src/admin/connections/directory';
import type { TeamsAppSettings } from '../../src/admin/connections/IntegrateTeamsSettings';
import type { SignInSettings } from '../../src/admin/connections/signIn';
import type { Call, Family } from '../kit/family';
import { listOf } from '../kit/lists';
import { nothingFound, refuse } from '../kit/refusal';
import { changePlatform, connectionsOf, findPlatform } from '../world/connections';
import type { Instance } from '../world/instance';
import type { StoredClient } from '../world/scormPackages';
import type { World } from '../world/world';

/**
 * `SIGN_IN` is a type of integration, whereas `DIRECTORY` and `COURSES` are single platforms. The
 * directory is saved with the type `SIGN_IN`, like the identity providers.
 */
const SIGN_IN = 'autenticacao';
const DIRECTORY = 'active_directory';
const COURSES = 'alura';

/** Fields of an identity provider that the sign-in form needs, so everybody can see them. */
const TOLD = ['client_id', 'tenant', 'url'] as const;

/**
 * Takes the platform when the route table is built and returns the handler, so that one
 * implementation serves three providers.
 */
const signInSettings =
  (platformId: string) =>
  ({ instance }: Call) => {
    // Undefined while the provider is off. Spreading it below then gives an empty object.
    const platform = findPlatform(instance, platformId);
    const stored = connectionsOf(instance).signIns?.[platformId];
    // Stored fields win over those of the platform entry, and `status` comes last because it
    // follows from the entry alone. A provider that is off still returns its stored fields, so the
    // form keeps them.
    return { result: { ...pick({ ...platform }, [...TOLD]), ...stored, status: platform !== undefined } };
  };

const changeSignIn =
  (platformId: string) =>
  ({ instance, body }: Call) => {
    const { status, ...settings } = body<SignInSettings>();
    // Only these fields are stored; anything else in the request is dropped.
    const fields = pick(settings, [...TOLD, 'provision_user', 'register_key']);
    // Checked only when the provider is switched on and creates users. An incomplete choice can
    // therefore be saved while the provider is off.
    if (status && fields.provision_user && !fields.register_key?.competitions?.length)
      throw refuse(400, 'Escolha o que os novos usuários recebem.');
    const connections = connectionsOf(instance);
    // Keeps the entries of the other providers, but replaces this provider's entry as a whole, so
    // a field that the request lacks is lost.
    connections.signIns = { ...connections.signIns, [platformId]: fields };
    // Takes only the `TOLD` fields. `provision_user` and `register_key` stay out of the entry that
    // everybody can see.
    const platform = { integration_type_id: SIGN_IN, platform_id: platformId, ...pick(fields, [...TOLD]) };
    changePlatform(instance, platform, status === true);
  };

/**
 * Settings of the company's user directory. Demo companies with a directory have a domain from the start, as
 * if an administrator had saved it.
 */
const directoryOf = (instance: Instance): DirectoryCredentials => {
  const status = findPlatform(instance, DIRECTORY) !== undefined;
  const stored = connectionsOf(instance).directory;
  // Saved settings replace the demo domain entirely. A company "abc" with a directory and nothing
  // saved gets "abc.local"; without a directory, spreading `false` adds nothing.
  return { ...(stored ?? (status && { domain: `${instance.customer_id}.local` })), status };
};

function tenantOf(instance: Instance): DirectoryTenant | undefined {
  const { tenant, directory } = connectionsOf(instance);
  const id = instance.customer_id;
  // The demo tenant exists only while neither a tenant nor directory settings are saved and the
  // directory is on. In all other cases the saved tenant is the answer, which may be undefined.
  if (tenant || directory || !findPlatform(instance, DIRECTORY)) return tenant;
  const ldapDetails = {
    url: '10.0.0.8',
    baseDN: `DC=${id},DC=local`,
    username: `servico@${id}.local`,
    password: 'Diretorio#1',
    tslOptions: { rejectUnauthorized: true },
  };
  return { id, name: id, ldapDetails };
}

/** Refuses requests whose body or address names another company. */
function ownTenant({ instance, session, param, body }: Call): DirectoryTenant {
  const tenant = body<DirectoryTenant>();
  // The address for changes names the company, but the one for additions doesn't, so there the id
  // in the body counts. Either way, the id must equal the company of the session and the id in the
  // body.
  const id = param('customerId') || tenant.id;
  if (id !== session.customer_id || tenant.id !== id) throw refuse(403, 'Este diretório é de outra empresa.');
  // `getTenantConfig` leaves out the password, so a form that sends back what it has read lacks
  // it, and the present one is kept. An empty string isn't replaced, because `??` only reacts to
  // null and undefined.
  const password = tenant.ldapDetails.password ?? tenantOf(instance)?.ldapDetails.password;
  return { ...tenant, ldapDetails: { ...tenant.ldapDetails, password } };
}

/**
 * The empty list isn't stored, so a caller that adds a client has to assign a new list, as
 * `saveClient` does.
 */
const clientsOf = (instance: Instance) => connectionsOf(instance).apiClients ?? [];

/** The browser application itself, which every company lists as a client. */
const ourselves = ({ browser_client }: World): ApiClient => ({
  name: 'Orvane',
  client_application_id: browser_client.client_id,
  secret: browser_client.client_secret,
  active: true,
});

/** An API client as administrators see it: without the secret if it belongs to a course package. */
const told = ({ gives, secret, ...client }: StoredClient): ApiClient => ({
  ...client,
  ...(!gives && { secret }),
});

/**
 * Creates a client or changes a known one, depending on whether the company already has a client
 * with this id.
 */
function saveClient({ instance, body }: Call) {
  const { name, client_application_id, active } = body<ApiClient>();
  const stored = clientsOf(instance).find((client) => client.client_application_id === client_application_id);
  // Ignores any secret in the request. A known client keeps its own; a new one gets 16 random
  // bytes, written as 32 hexadecimal digits.
  const secret = stored?.secret ?? randomBytes(16).toString('hex');
  // Starts from the stored client, so that fields the form doesn't send, such as `gives`, survive
  // a change.
  const client = { ...stored, client_application_id, name, active, secret };
  // A changed client keeps its place in the list, and a new one goes to the end.
  connectionsOf(instance).apiClients = stored
    ? clientsOf(instance).map((one) => (one === stored ? client : one))
    : [...clientsOf(instance), client];
}

/**
 * Tokens for the course provider. Demo companies that use it have tokens from the start, one of them expired.
 */
function courseSettingsOf(instance: Instance): CourseProviderSettings {
  const status = findPlatform(instance, COURSES) !== undefined;
  // Builds each demo token from the company's id and the token's field name, joined by an
  // underscore.
  const first = Object.fromEntries(TOKENS.map(({ wire }) => [wire, `${instance.customer_id}_${wire}`]));
  // Saved tokens replace the demo set as a whole. The demo value for progress starts with
  // "vencido", so `testTokens` reports it as failed.
  const tokens =
    connectionsOf(instance).courseProvider ?? (status && { ...first, token_api_progress: 'vencido_2025' });
  return { customer_id: instance.customer_id, platform_id: COURSES, ...tokens, status };
}

function changeCourseSettings({ instance, body }: Call) {
  const { status, ...tokens } = body<CourseProviderSettings>();
  // Stores the tokens even if the connection is switched off, so they are still there when it is
  // switched on again.
  connectionsOf(instance).courseProvider = pick(
    tokens,
    TOKENS.map(({ wire }) => wire),
  );
  changePlatform(instance, { integration_type_id: 'cursos', platform_id: COURSES }, status === true);
}

/** Accepts all tokens except those that start with "vencido". */
const testTokens = ({ body }: Call) => {
  // Tests the tokens in the request, not the stored ones, so a form can try them before saving.
  // The `$` in the pattern also fails empty and missing tokens: "vencido_2025" and "" give false,
  // "abc" gives true.
  const given = body<CourseProviderSettings>();
  return {
    result: Object.fromEntries(TOKENS.map(({ wire }) => [wire, !/^(vencido|$)/.test(given[wire] ?? '')])),
  };
};

export const connections: Family = {
  editors: {
    'integrate/microsoft/all': {
      'GET /api/:customerId/integrations/azureAd/sso': signInSettings('azure_ad'),
      'POST /api/:customerId/integrations/azureAd/sso': changeSignIn('azure_ad'),
    },
    'integrate/google/all': {
      'GET /api/:customerId/integrations/google/sso': signInSettings('google'),
      'POST /api/:customerId/integrations/google/sso': changeSignIn('google'),
    },
    'integrate/customLogin/all': {
      'GET /api/:customerId/integrations/customLoginUrl/sso': signInSettings('custom_login_url'),
      'POST /api/:customerId/integrations/customLoginUrl/sso': changeSignIn('custom_login_url'),
    },
    'integrate/orvane/all': {
      'GET /api/:customerId/integrations': ({ world, instance }) =>
        listOf([ourselves(world), ...clientsOf(instance).map(told)]),
      'POST /api/:customerId/integrations/integrate': saveClient,
    },
    'integrate/alura/all': {
      'GET /api/:customerId/integrations/alura/settings': ({ instance }) => ({
        result: courseSettingsOf(instance),
      }),
      'POST /api/:customerId/integrations/alura/settings': changeCourseSettings,
      'POST /api/:customerId/integrations/alura/settings/test': testTokens,
    },
    'integrate/teams/settings': {
      'GET /api/:customerId/integrations/teams/settings': ({ instance }) => ({
        result: connectionsOf(instance).teams ?? {
          status: true,
          client_id: 'aulas',
          tenant: instance.customer_id,
        },
      }),
      'POST /api/:customerId/integrations/teams/settings': ({ instance, body }) => {
        // `status` is stored along with the other fields here, because this connection has no
        // platform entry. Each save replaces all earlier fields.
        const fields = ['status', 'client_id', 'tenant', 'client_secret'] as const;
        connectionsOf(instance).teams = pick(body<TeamsAppSettings>(), [...fields]);
      },
    },
    'integrate/ad/all': {
      'GET /api/:customerId/activeDirectoryCredentials': ({ instance }) => ({
        result: directoryOf(instance),
      }),
      'PUT /api/:customerId/activeDirectoryCredentials': ({ instance, body }) => {
        const { status, ...credentials } = body<DirectoryCredentials>();
        // Save the demo directory, too, because `tenantOf` only creates it for companies that have saved
        // nothing.
        connectionsOf(instance).tenant ??= tenantOf(instance);
        // Has to follow the line above: once `directory` is set, `tenantOf` no longer gives the
        // demo tenant.
        connectionsOf(instance).directory = pick(credentials, [
          'domain',
          'allowUserCreation',
          'provisioning',
        ]);
        changePlatform(instance, { integration_type_id: SIGN_IN, platform_id: DIRECTORY }, status === true);
      },
      'GET /sls/getTenantConfig/:customerId': ({ instance }) => {
        const tenant = tenantOf(instance);
        if (!tenant) throw nothingFound();
        // Takes the password out of the answer. `ownTenant` puts it back when the rest is saved
        // again.
        const { password, ...told } = tenant.ldapDetails;
        return { ...tenant, ldapDetails: told };
      },
      'POST /sls/addTenant': (call) => {
        // A demo tenant counts as well, so a company that has one must change it instead of adding
        // another.
        if (tenantOf(call.instance)) throw refuse(400, 'Esta empresa já tem um diretório.');
        connectionsOf(call.instance).tenant = ownTenant(call);
      },
      'PATCH /sls/updateTenant/:customerId': (call) => {
        if (!tenantOf(call.instance)) throw nothingFound();
        // `ownTenant` runs before the assignment, so it can still read the old password from the
        // present tenant.
        connectionsOf(call.instance).tenant = ownTenant(call);
      },
    },
  },
};
