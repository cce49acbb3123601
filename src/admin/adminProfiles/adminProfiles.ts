import { defineLoad } from '~/core/loads/defineLoad';
import { MAX_TAKE } from '~/data/listConstants';
import { defineRecordLoad } from '../editors/useRecordLoads';

/** One thing that administrators may be allowed to do. */
export interface AdminPermission {
  permission_id: string;
  name?: string;
  description?: string;
  /** of the permission for reports: which ones, by their ids */
  children?: string[] | null;
}

/** Where the permissions of a profile apply: everywhere, in its holders' groups and below, or in groups of its own. */
export type GroupAccessType = 'any_group' | 'group_structure_top_down' | 'specific_groups';

/** A named set of permissions. An administrator holds any number of them. */
export interface AdminProfile {
  profile_id: number;
  name: string;
  /** false for what every company has from the start */
  can_be_edited: boolean;
  permissions: AdminPermission[];
  profile_group_access_type_id: GroupAccessType;
  groups: { group_id: number }[];
  /** it reaches what belongs to no group, too */
  allow_viewing_entities_without_group: boolean;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    userProfilesAdmin: ListBody<AdminProfile>;
    profileAdmin: ResultBody<AdminProfile>;
    adminPermissions: ListBody<AdminPermission>;
  }
}

export const loadAdminProfiles = defineLoad({
  entity: 'userProfilesAdmin',
  request: (customerId: string) => ({
    url: `/${customerId}/profiles`,
    params: { skip: 0, take: MAX_TAKE },
    shouldCamelizeKeys: false,
  }),
});

export const loadAdminProfile = defineRecordLoad('profileAdmin', 'profiles');

/** All that there is to allow. */
export const loadAdminPermissions = defineLoad({
  entity: 'adminPermissions',
  request: (customerId: string) => ({
    url: `/${customerId}/profiles/permissions`,
    shouldCamelizeKeys: false,
  }),
});
