import { query } from '~/core/http/queries';
import type { AppThunk } from '~/core/store/store';
import {
  type AdditionalFieldGroup,
  fetchAdditionalFields,
  fetchUserAttributes,
  type UserAttributeValue,
} from '~/core/user/attributes';
import { loadTokenUser, type RegistrationTokenInfo } from '~/core/user/registration';

export interface RegistrationData {
  fields: AdditionalFieldGroup[];
  groups: { group_id: number; name: string }[];
  domains: string[];
  /** whom the page's token stands for */
  known?: NonNullable<RegistrationTokenInfo['user']>;
  /** what the company has of them in its own fields */
  values: UserAttributeValue[];
  /** the token has been used before */
  isOver?: boolean;
}

const fetchGroups =
  (customerId: string): AppThunk<Promise<RegistrationData['groups']>> =>
  async (dispatch) => {
    const params = { skip: 0, take: 99999, status: true, search: '', getOnlyGroupsWithoutChildren: true };
    const request = { url: `/${customerId}/groups`, params, needAuth: false };
    return (await dispatch(query<{ results?: RegistrationData['groups'] }>(request))).results ?? [];
  };

const fetchDomains =
  (customerId: string): AppThunk<Promise<string[]>> =>
  async (dispatch) => {
    const request = { url: `/${customerId}/infos/domainEmails`, needAuth: false };
    const { results = [] } = await dispatch(query<{ results?: { domain_email: string }[] }>(request));
    return results.map(({ domain_email }) => domain_email);
  };

/** What the page on which people register needs; rejects when it cannot be had, of which a notice tells. */
export const fetchRegistrationData =
  (customerId: string, token?: string): AppThunk<Promise<RegistrationData>> =>
  async (dispatch) => {
    const fields = dispatch(fetchAdditionalFields(customerId));
    if (!token) {
      const [groups, domains] = await Promise.all([
        dispatch(fetchGroups(customerId)),
        dispatch(fetchDomains(customerId)),
      ]);
      return { fields: await fields, groups, domains, values: [] };
    }
    const answer = await dispatch(loadTokenUser(customerId, token));
    if (!answer) throw new Error('Nobody told whom the token stands for.');
    const known = answer.is_token_valid ? answer.user : null;
    if (!known) return { fields: await fields, groups: [], domains: [], values: [], isOver: true };
    const values = await dispatch(fetchUserAttributes(customerId, known.user_id));
    return { fields: await fields, groups: [], domains: [], values, known };
  };
