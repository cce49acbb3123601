import { gotNoResponse } from '~/core/http/apiError';
import { type Service, serverlessRequest } from '~/core/http/httpClients';
import { defineLoad } from '~/core/requests/defineLoad';
import { handleRequestError } from '~/core/requests/saves';
import { selectEntity } from '~/core/store/entities';
import type { AppThunk } from '~/core/store/store';
import { orNothing } from './connectionEditor';

/** How the platform reaches a company's directory, the list of its people and their passwords. */
export interface DirectoryCredentials {
  domain?: string;
  status?: boolean;
  allowUserCreation?: boolean;
  /** creates missing accounts at the first sign-in */
  provisioning?: boolean;
}

/** The data with which the directory service connects to the company's directory. */
export interface DirectoryTenant {
  id: string;
  name: string;
  ldapDetails: {
    url?: string;
    baseDN?: string;
    username?: string;
    /** never returned by the service, which keeps the stored one if this is missing */
    password?: string;
    /** misspelt like this at the service */
    tslOptions?: { rejectUnauthorized?: boolean };
  };
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    activeDirectoryCredentials: ResultBody<DirectoryCredentials>;
    directoryTenant: Partial<DirectoryTenant> & { isUnread?: boolean };
  }
}

export const CREDENTIALS = 'activeDirectoryCredentials';

/**
 * The service fails for companies without a directory. If the company has stored a domain, a directory
 * exists, and a save must not overwrite the data that could not be loaded.
 */
const orNoTenant =
  (customerId: string): Service =>
  async (request, getState) => {
    try {
      return await serverlessRequest(request, getState);
    } catch (error) {
      const known = await orNothing<{ result?: DirectoryCredentials }>(
        { url: `/${customerId}/${CREDENTIALS}` },
        getState,
      );
      const isThere = Boolean(known.data.result?.domain);
      if (!isThere && gotNoResponse(error)) throw error;
      const data = isThere ? { ...selectEntity(getState(), 'directoryTenant'), isUnread: true } : {};
      return { ...known, data: data as never, config: request };
    }
  };

export const loadTenant = defineLoad({
  entity: 'directoryTenant',
  request: (customerId: string) => ({
    url: `getTenantConfig/${customerId}`,
    service: orNoTenant(customerId),
    shouldCamelizeKeys: false,
    shouldUseOfflineData: false,
  }),
});

export const saveTenant =
  (tenant: DirectoryTenant, isNew: boolean): AppThunk<Promise<unknown>> =>
  async (dispatch, getState) => {
    const request = isNew
      ? { url: '/addTenant', method: 'post' as const, data: tenant }
      : { url: `/updateTenant/${tenant.id}`, method: 'patch' as const, data: tenant };
    return serverlessRequest(request, getState).catch((error) => handleRequestError(error, dispatch));
  };
