/*
 * Lists, reads, creates, changes and deletes administrator profiles. `changeable` builds on
 * `named` and guards change and deletion, while `sentFields` checks the body for creation and
 * change. Accounts refer to profiles through `admin_profile_ids`, so a deletion also has to update
 * the accounts and, for some, the person.
 */
import { pick } from 'es-toolkit';
import { type Call, Created, type Family } from '../kit/family';
import { listOf, pageOf } from '../kit/lists';
import { nothingFound, refuse } from '../kit/refusal';
import { PERMISSION_TEXTS } from '../seed/adminPermissions';
import { keepOwnAccess } from '../world/ownAccess';
import { ALL_PERMISSIONS } from '../world/permissions';
import { type AdminProfile, profilesOf } from '../world/rights';
import { nextId } from '../world/world';

function named({ instance, param }: Call): AdminProfile {
  const profile = instance.admin_profiles.find(({ profile_id }) => String(profile_id) === param('profileId'));
  if (!profile) throw nothingFound();
  return profile;
}

/** The default profile can't be changed, so that a company always has an administrator. */
function changeable(call: Call): AdminProfile {
  // The profile is looked up first, so an unknown id gives "not found" and not the refusal below.
  const profile = named(call);
  if (!profile.can_be_edited) throw refuse(403, 'Este perfil não pode ser alterado.');
  return profile;
}

/**
 * The fields that a client may set. `profile_id` and `can_be_edited` are absent, so a request
 * can't change them.
 */
const FIELDS = [
  'name',
  'permissions',
  'profile_group_access_type_id',
  'groups',
  'allow_viewing_entities_without_group',
] as const;

function sentFields({ body }: Call): Partial<AdminProfile> {
  // `pick` copies only fields that the body contains, so a change keeps the stored value of most
  // omitted fields. The exceptions are `name`, which is required each time, and `permissions`,
  // which becomes an empty list if it is missing.
  const form = pick(body<AdminProfile>(), [...FIELDS]);
  if (!form.name?.trim()) throw refuse(400, 'Informe o nome do perfil.');
  const permissions = (form.permissions ?? []).map(({ permission_id, children }) => ({
    permission_id,
    children,
  }));
  if (permissions.some(({ permission_id }) => !ALL_PERMISSIONS.includes(permission_id))) {
    throw refuse(400, 'Permissão desconhecida.');
  }
  return { ...form, permissions };
}

/** Deletes a profile. Administrators without another profile become learners. */
function remove(call: Call) {
  const { instance, person: asking } = call;
  const { profile_id } = changeable(call);
  // True if the asking administrator has no other profile: with [3], deleting 3 gives true; with
  // [3, 5] it gives false.
  const isOnlyOne = profilesOf(instance, asking).every((profile) => profile.profile_id === profile_id);
  // Has to run before the removal, so that a refusal leaves profiles and accounts as they were.
  keepOwnAccess(asking, asking, isOnlyOne);
  instance.admin_profiles = instance.admin_profiles.filter((profile) => profile.profile_id !== profile_id);
  // Takes the deleted id out of the accounts that hold it. With 3 deleted, [3, 5] becomes [5] and
  // the person stays an administrator; [3] becomes empty, and `profile_adm_id` is set to 0.
  for (const account of instance.accounts) {
    if (!account.admin_profile_ids.includes(profile_id)) continue;
    account.admin_profile_ids = account.admin_profile_ids.filter((id) => id !== profile_id);
    const person = instance.people.find(({ user_id }) => user_id === account.user_id);
    if (person && !account.admin_profile_ids.length) person.profile_adm_id = 0;
  }
}

export const adminProfiles: Family = {
  administrators: {
    'GET /api/:customerId/adminProfiles': ({ instance }) => listOf(instance.admin_profiles),
    'GET /api/:customerId/profiles': ({ instance, query }) =>
      pageOf(instance.admin_profiles, query, ['name']),
  },

  editors: {
    'adminProfile/edit': {
      'GET /api/:customerId/profiles/permissions': () =>
        listOf(
          ALL_PERMISSIONS.map((permission_id) => ({
            permission_id,
            ...PERMISSION_TEXTS[permission_id],
            children: null,
          })),
        ),
      'GET /api/:customerId/profiles/:profileId': (call) => ({ result: named(call) }),
      'PUT /api/:customerId/profiles/:profileId': (call) => {
        // Arguments are evaluated in order and before the assignment: a locked profile is refused
        // before the body is read, and an invalid body leaves the profile unchanged.
        Object.assign(changeable(call), sentFields(call));
      },
      'DELETE /api/:customerId/profiles/:profileId': remove,
    },
    'adminProfile/add': {
      'POST /api/:customerId/profiles/': (call) => {
        const profile_id = nextId(call.world);
        // The order matters: defaults come first so that sent fields can replace them, and the new
        // id and `can_be_edited` come last so that they can't be replaced.
        call.instance.admin_profiles.push({
          profile_group_access_type_id: 'group_structure_top_down',
          groups: [],
          allow_viewing_entities_without_group: false,
          ...sentFields(call),
          profile_id,
          can_be_edited: true,
        } as AdminProfile);
        return new Created({ profile_id });
      },
    },
  },
};
