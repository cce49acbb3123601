import type { Call, Family } from '../kit/family';
import { listOf, pageOf } from '../kit/lists';
import { type Account, findPerson, presentPeople } from '../world/people';
import { removePeople } from '../world/removePeople';
import { tracksOf } from '../world/tracks';

function named({ instance, query }: Call): Account[] {
  const ids = query.get('userIds')?.split(',') ?? [];
  return instance.accounts.filter(({ user_id }) => ids.includes(String(user_id)));
}

/** People and groups, as the administration lists and removes them. */
export const administeredPeople: Family = {
  administrators: {
    'GET /api/:customerId/adminProfiles': () => listOf([{ profile_id: 1, name: 'Administração' }]),

    'POST /api/:customerId/groups/tracks': ({ instance, body }) => {
      const ids = String(body<{ group_ids?: unknown }>().group_ids ?? '').split(',');
      const environments = instance.environments.filter(({ group_ids }) =>
        group_ids.some((id) => ids.includes(String(id))),
      );
      return listOf(
        tracksOf(environments).map(({ track_id, description, competition_id, competition_name }) => ({
          track_id,
          description,
          competition_tracks: [{ competition_id, competition_name }],
        })),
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
        for (const account of named(call)) {
          // Nobody throws away themselves, or the company's first administrator.
          const { is_default } = findPerson(call.instance, account.user_id);
          if (account.user_id !== call.person.user_id && !is_default) account.in_bin = deletion;
        }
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
