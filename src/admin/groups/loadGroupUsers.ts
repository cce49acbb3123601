import { defineLoad } from '~/core/loads/defineLoad';

/** A member of a group. */
export interface GroupUser {
  name: string;
  login: string;
  email: string | null;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    groupUsers: ListBody<GroupUser>;
  }
}

/** Those who are active, or all of them. */
export const loadGroupUsers = defineLoad({
  entity: 'groupUsers',
  request: (customerId: string, groupId: string, userStatus?: 'all') => ({
    url: `/${customerId}/groups/${groupId}/users`,
    params: { userStatus },
  }),
});
