import { isUnanswered } from '~/core/http/apiError';
import { type Service, serverlessRequest } from '~/core/http/httpClients';
import { handleRequestError } from '~/core/http/saves';
import { defineLoad } from '~/core/loads/defineLoad';
import { selectEntity } from '~/core/store/entities';
import type { AppThunk } from '~/core/store/store';
import { orNothing } from './connectionEditor';

/** What the platform knows of a company's directory. */
export interface DirectoryCredentials {
  domain?: string;
  status?: boolean;
  allowUserCreation?: boolean;
  /** creates missing accounts at the first sign-in */
  provisioning?: boolean;
}

/** How its service reaches the directory. */
export interface DirectoryTenant {
  id: string;
  name: string;
  ldapDetails: {
    url?: string;
    baseDN?: string;
    username?: string;
    /** never told; without one the service keeps the one it has */
    password?: string;
    /** spelt as the service has it */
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
 * The service's read fails for a company without a directory. It means that only if the platform knows of no domain,
 * either; else a save would overwrite the directory that could not be read. While that is out of reach, no sign-in uses
 * it, so it can still be switched off.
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
      if (!isThere && isUnanswered(error)) throw error;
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
