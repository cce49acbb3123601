/*
 * Gathers everything the registration form needs before it is shown, and finds out whether people
 * can register at all. Newcomers get the company's groups and, where its rules ask for them, its
 * e-mail domains. With a token, the person behind it is looked up first, and that person's saved
 * values follow. If registration is impossible, the result carries a `stop` text, while a failed
 * request rejects the whole load. The requests for groups, domains and the token go without
 * authentication.
 */
import { apiRequest, type RequestConfig } from '~/core/http/httpClients';
import type { AppThunk } from '~/core/store/store';
import {
  type AdditionalFieldGroup,
  fetchAdditionalFields,
  fetchUserAttributes,
  type UserAttributeValue,
} from '~/core/user/attributes';
import { companyRules } from '~/data/companyRules';

/** Sends a request without error notices, because the page shows errors itself. */
export const send =
  <Body = unknown>(request: RequestConfig): AppThunk<Promise<Body>> =>
  async (_, getState) =>
    (await apiRequest<Body>(request, getState)).data;

interface RegistrationTokenInfo {
  is_token_valid: boolean;
  /** null once the person has activated the account with the token */
  user: {
    user_id: number;
    name: string;
    email: string | null;
    document: string | null;
    gender: string | null;
    language_id: string;
    groups: { group_id: number; description: string }[];
  } | null;
}

/**
 * Serves both for looking up the token here and for using it up in `saveRegistration`. Encoding
 * keeps a token with a slash in one path segment.
 */
export const tokenAddress = (customerId: string, token: string) =>
  `/${customerId}/users/activationToken/${encodeURIComponent(token)}`;

export interface RegistrationData {
  fields: AdditionalFieldGroup[];
  groups: { group_id: number; name: string }[];
  /**
   * Also empty if the known address has a domain; `takeDomain` then compares with the form's own
   * domain.
   */
  domains: string[];
  /** the person that the page's token belongs to */
  known?: NonNullable<RegistrationTokenInfo['user']>;
  /** the person's additional fields */
  values: UserAttributeValue[];
  /** key of the text that tells why people can't register */
  stop?: string;
}

const fetchGroups =
  (customerId: string): AppThunk<Promise<RegistrationData['groups']>> =>
  async (dispatch) => {
    // Asks for up to 99999 groups in one request, so no further pages are fetched.
    const params = { skip: 0, take: 99999, status: true, search: '', getOnlyGroupsWithoutChildren: true };
    const request = { url: `/${customerId}/groups`, params, needAuth: false };
    return (await dispatch(send<{ results?: RegistrationData['groups'] }>(request))).results ?? [];
  };

/** Loads the domains of e-mail addresses that people choose from, for companies that offer them. */
const fetchDomains =
  (customerId: string): AppThunk<Promise<string[]>> =>
  async (dispatch) => {
    if (!companyRules[customerId]?.registration?.usesEmailDomain) return [];
    const request = { url: `/${customerId}/infos/domainEmails`, needAuth: false };
    const { results = [] } = await dispatch(send<{ results?: { domain_email: string }[] }>(request));
    return results.map(({ domain_email }) => domain_email);
  };

export const fetchRegistrationData =
  (customerId: string, token?: string): AppThunk<Promise<RegistrationData>> =>
  async (dispatch) => {
    // Started without waiting, so that it runs alongside the requests below. Each way out awaits
    // it.
    const fields = dispatch(fetchAdditionalFields(customerId));
    if (!token) {
      const [groups, domains] = await Promise.all([
        dispatch(fetchGroups(customerId)),
        dispatch(fetchDomains(customerId)),
      ]);
      // Newcomers must choose a group, so a company that offers none can't be registered with.
      const stop = groups.length ? undefined : 'vyx.admin.AutoRegister.NotOffered';
      return { fields: await fields, groups, domains, values: [], stop };
    }
    const request = { url: tokenAddress(customerId, token), needAuth: false };
    const { result } = await dispatch(send<{ result?: RegistrationTokenInfo }>(request));
    const known = result?.is_token_valid ? result.user : null;
    if (!known) {
      // An answer without a usable person means that the token has served its purpose; no `result`
      // at all means that the token is unknown.
      const stop = result ? 'vyx.admin.AutoRegister.AlreadyDone' : 'vyx.admin.AutoRegister.UnknownLink';
      return { fields: await fields, groups: [], domains: [], values: [], stop };
    }
    const values = await dispatch(fetchUserAttributes(customerId, known.user_id));
    const domains = known.email?.includes('@') ? [] : await dispatch(fetchDomains(customerId));
    return { fields: await fields, groups: [], domains, values, known };
  };
