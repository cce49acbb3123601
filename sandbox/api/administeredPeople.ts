import type { Call, Family } from '../kit/family';
import { listOf, pageOf } from '../kit/lists';
import { tracksOfGroups } from '../world/environmentGroups';
import { type Account, findPerson, presentPeople } from '../world/people';
import { removePeople } from '../world/removePeople';
import { closeSessionsOf } from '../world/sessions';

function named({ instance, query }: Call): Account[] {
  const ids = query.get('userIds')?.split(',') ?? [];
  return instance.accounts.filter(({ user_id }) => ids.includes(String(user_id)));
}

/** People and groups, as the administration lists and removes them. */
export const administeredPeople: Family = {
  administrators: {
    'GET /api/:customerId/adminProfiles': ({ instance }) => listOf(instance.admin_profiles),
    'GET /api/:customerId/profiles': ({ instance, query }) =>
      pageOf(instance.admin_profiles, query, ['name']),

    'POST /api/:customerId/groups/tracks': ({ instance, body }) => {
      const ids = String(body<{ group_ids?: unknown }>().group_ids ?? '').split(',');
      return listOf(
        tracksOfGroups(instance, ids.map(Number)).map(
          ({ track_id, description, competition_id, competition_name }) => ({
            track_id,
            description,
            competition_tracks: [{ competition_id, competition_name }],
          }),
        ),
      );
    },
  },

  editors: {
    'user/all': {
      'GET /api/:customerId/users': ({ instance, query }) => {
        const profile = query.get('profileId');
        const people = presentPeople(instance).filter(
          ({ profile_adm_id }) => !profile || String(profile_adm_id) === profile,
        );
        return pageOf(people, query, ['name', 'login', 'email']);
      },

      'GET /api/:customerId/users/usersFromBin': ({ instance, query }) => {
        const thrownAway = instance.accounts.flatMap(({ user_id, in_bin }) =>
          in_bin
            ? { entitiy_type: 'US', entity_id: user_id, name: findPerson(instance, user_id).name, ...in_bin }
            : [],
        );
        return pageOf(thrownAway, query, ['name']);
      },

      'PUT /api/:customerId/users/putInTrash': (call) => {
        const deletion = { deleted_by: call.person.name, deleted_date: call.clock.now().toISOString() };
        // Nobody throws away themselves, or the company's first administrator.
        const thrownAway = named(call).filter(
          ({ user_id }) => user_id !== call.person.user_id && !findPerson(call.instance, user_id).is_default,
        );
        for (const account of thrownAway) account.in_bin = deletion;
        closeSessionsOf(
          call.world,
          call.instance,
          thrownAway.map(({ user_id }) => user_id),
        );
      },
      'PUT /api/:customerId/users/restoreUsersFromBin': (call) => {
        for (const account of named(call)) delete account.in_bin;
      },
      'DELETE /api/:customerId/users/deleteUsersPermanently': (call) =>
        removePeople(
          call.world,
          call.instance,
          named(call).map(({ user_id }) => user_id),
        ),
    },
  },
};
