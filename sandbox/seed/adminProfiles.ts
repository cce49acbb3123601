import type { PermissionId } from '../../src/data/permissionEditorCommands';
import { type AdminProfile, ALL_PERMISSIONS } from '../world/rights';

/** Ids of the profiles that every demo company has. */
export const ADMIN_PROFILES = { everything: 1, people: 2, appearance: 3, attempts: 4, content: 5 };

const profile = (profile_id: number, name: string, permissions: PermissionId[]): AdminProfile => ({
  profile_id,
  name,
  can_be_edited: profile_id !== ADMIN_PROFILES.everything,
  permissions: permissions.map((permission_id) => ({ permission_id })),
});

export const adminProfiles = (): AdminProfile[] => [
  profile(ADMIN_PROFILES.everything, 'Administração', ALL_PERMISSIONS),
  profile(ADMIN_PROFILES.people, 'Gestão de pessoas', ['UserManagement', 'GroupManagement']),
  profile(ADMIN_PROFILES.appearance, 'Aparência', ['LogoManagement']),
  profile(ADMIN_PROFILES.attempts, 'Acompanhamento de tentativas', ['AttemptManagement']),
  profile(ADMIN_PROFILES.content, 'Ambientes e trilhas', ['GameManagement']),
];
