import { defineLoad } from '~/core/requests/defineLoad';
import { MAX_TAKE } from '~/data/listConstants';
import { defineRecordLoad } from '../kit/editors/useRecordLoads';

export interface AdminPermission {
  permission_id: string;
  name?: string;
  description?: string;
  /** ids of the permitted reports; only for the permission for reports */
  children?: string[] | null;
}

/**
 * Which groups of people a profile covers: all groups, those of its holders with all groups below them, or
 * chosen ones.
 */
type GroupAccessType = 'any_group' | 'group_structure_top_down' | 'specific_groups';

/** A named set of permissions. An administrator holds any number of them. */
export interface AdminProfile {
  profile_id: number;
  name: string;
  /** false for the profiles that every company has from the start */
  can_be_edited: boolean;
  permissions: AdminPermission[];
  profile_group_access_type_id: GroupAccessType;
  groups: { group_id: number }[];
  /** whether the profile also covers records that belong to no group */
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

export const loadAdminPermissions = defineLoad({
  entity: 'adminPermissions',
  request: (customerId: string) => ({
    url: `/${customerId}/profiles/permissions`,
    shouldCamelizeKeys: false,
  }),
});
