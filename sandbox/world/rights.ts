import type { AdminProfile as StoredProfile } from '../../src/admin/adminProfiles/adminProfiles';
import type { PermissionId } from '../../src/data/permissionEditorCommands';
import type { Instance } from './instance';
import type { Person } from './people';
import { allow, type Right } from './permissions';
import { enabledValue } from './settings';

/** An administrator profile is a named set of permissions. One administrator can have several. */
export interface AdminProfile extends StoredProfile {
  permissions: { permission_id: PermissionId; children?: string[] | null }[];
}

/** A person's administrator profiles; none for learners. */
export function profilesOf(
  { accounts, admin_profiles }: Instance,
  { user_id, profile_adm_id }: Person,
): AdminProfile[] {
  if (profile_adm_id !== 1) return [];
  const held = accounts.find((account) => account.user_id === user_id)?.admin_profile_ids ?? [];
  return admin_profiles.filter(({ profile_id }) => held.includes(profile_id));
}

const idsIn = (profiles: AdminProfile[]) =>
  profiles.flatMap(({ permissions }) => permissions.map(({ permission_id }) => permission_id));

export const permissionsOf = (instance: Instance, person: Person): PermissionId[] => [
  ...new Set(idsIn(profilesOf(instance, person))),
];

/** Whether a person may appoint administrators and change their permissions. */
export const mayManageAdmins = (instance: Instance, person: Person) =>
  permissionsOf(instance, person).includes('UserManagementAdminProfile');

/**
 * Two rights need more than a permission: one requires an account that the company had from the start, the
 * other an approver named in the settings.
 */
function isMeant({ settings }: Instance, { is_default, status, email }: Person, right: Right) {
  if (right === 'orvaneAdministrator/all') return is_default;
  if (right !== 'authorizationTotp/all') return true;
  const approvers = enabledValue(settings, 'enable_two_factor_authentication_admins')?.split(',') ?? [];
  return status && !!email && approvers.includes(email);
}

export const hasRight = (instance: Instance, person: Person, right: Right): boolean =>
  allow(permissionsOf(instance, person), right) && isMeant(instance, person, right);

/** Administrator profiles that give a person one of these rights. */
export const profilesWith = (instance: Instance, person: Person, rights: Right[]) =>
  profilesOf(instance, person).filter((profile) => rights.some((right) => allow(idsIn([profile]), right)));
