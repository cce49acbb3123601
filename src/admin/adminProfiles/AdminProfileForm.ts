/*
 * Configures the shared record editor for administrator profiles. A profile is completed from
 * START when it is read, edited through a name input and two components that each bind their own
 * form fields, and adjusted once more before it is sent.
 */
import { recordEditor } from '../kit/editors/recordEditor';
import { loadGroups } from '../people/groups';
import { loadReportsLegacy } from '../reports/catalogue';
import { AdminProfileFormGroupAccess } from './AdminProfileFormGroupAccess';
import { AdminProfileFormPermissions } from './AdminProfileFormPermissions';
import {
  type AdminProfile,
  loadAdminPermissions,
  loadAdminProfile,
  loadAdminProfiles,
} from './adminProfiles';
import { permissionsToSend } from './permissions';

/**
 * Serves both as the start of a new profile and as the defaults beneath a loaded one.
 */
const START = {
  name: '',
  permissions: [],
  profile_group_access_type_id: 'group_structure_top_down',
  groups: [],
  allow_viewing_entities_without_group: false,
} satisfies Partial<AdminProfile>;

/** The editor for an administrator profile: its permissions, and the groups of people to which they apply. */
export default recordEditor({
  form: 'editorProfileAdminForm',
  block: 'AdminProfileForm',
  entity: 'profileAdmin',
  load: loadAdminProfile,
  param: 'profileAdminId',
  needs: [
    { entity: 'adminPermissions', load: loadAdminPermissions },
    { entity: 'reportsLegacy', load: loadReportsLegacy },
    { entity: 'groups', load: (customerId) => loadGroups(customerId) },
  ],
  lockOf: ({ can_be_edited }) => (can_be_edited ? undefined : 'vyx.admin.profileForm.Locked'),
  // The trailing slash is the only difference between the two paths.
  path: ({ profile_id }) => (profile_id ? 'profiles' : 'profiles/'),
  id: 'profile_id',
  findNew: { by: 'name', list: (customerId) => loadAdminProfiles(customerId) },
  // The profile is spread last so that its values win over START. That also lets a null through,
  // so both lists get a second fallback: the form components read their length and search them
  // without a check.
  read: (profile): AdminProfile => ({
    ...START,
    ...profile,
    permissions: profile.permissions ?? [],
    groups: profile.groups ?? [],
  }),
  start: START,
  together: [['profile_group_access_type_id', 'groups']],
  elements: [
    { type: 'InputText', name: 'name', label: 'vyx.admin.profileForm.name', required: true },
    {
      component: AdminProfileFormPermissions,
      names: { permissions: 'vyx.admin.profileForm.permission' },
    },
    {
      component: AdminProfileFormGroupAccess,
      names: {
        profile_group_access_type_id: 'vyx.admin.profileForm.ApplyTo',
        groups: 'vyx.admin.profileForm.group',
        allow_viewing_entities_without_group: 'vyx.admin.profileForm.WithoutGroup',
      },
    },
  ],
  // The form hides the checkbox for people without a group while the type is 'any_group', so its
  // stored value doesn't count then: 'any_group' with false is sent as true, while
  // 'specific_groups' with false stays false.
  send: (profile: AdminProfile) => ({
    ...profile,
    permissions: permissionsToSend(profile.permissions),
    allow_viewing_entities_without_group:
      profile.profile_group_access_type_id === 'any_group' || profile.allow_viewing_entities_without_group,
  }),
  opens: 'adminProfile/all',
  // Reload the signed-in administrator's permissions, which may come from this profile.
  reload: ['userPermissions'],
});
