import { defineLoad } from '~/core/requests/defineLoad';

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

/** Loads the active members of a group; with "all", the inactive ones too. */
export const loadGroupUsers = defineLoad({
  entity: 'groupUsers',
  request: (customerId: string, groupId: string, userStatus?: 'all') => ({
    url: `/${customerId}/groups/${groupId}/users`,
    params: { userStatus },
  }),
});
