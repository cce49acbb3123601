import type { Call, Family } from '../kit/family';
import { idsIn, listOf, pageOf } from '../kit/lists';
import { refuse } from '../kit/refusal';
import { tracksOfGroups } from '../world/environmentGroups';
import {
  type Account,
  accountOf,
  findByLogin,
  findPerson,
  mayAdminister,
  presentPeople,
} from '../world/people';
import { inReach, personInReach } from '../world/reach';
import { removePeople } from '../world/removePeople';
import { closeSessionsOf } from '../world/sessions';

function named({ instance, query }: Call): Account[] {
  const ids = idsIn(query, 'userIds');
  return instance.accounts.filter(({ user_id }) => ids.includes(String(user_id)));
}

/**
 * Finds the deleted people whom a request names. Skips people whom another administrator has restored in the
 * meantime.
 */
function namedInBin(call: Call) {
  const accounts = named(call).filter(({ in_bin }) => in_bin);
  if (!accounts.length) throw refuse(400, 'Não está mais na lixeira.');
  for (const { user_id } of accounts) personInReach(call, user_id, 'bin/all');
  return accounts;
}

function putInBin(call: Call) {
  const { world, instance, person: asking, clock } = call;
  const accounts = named(call);
  if (accounts.some(({ user_id }) => !mayAdminister(instance, asking, findPerson(instance, user_id)))) {
    throw refuse(403, 'Você não tem permissão para alterar administradores.');
  }
  const deletion = { deleted_by: asking.name, deleted_date: clock.now().toISOString() };
  // Administrators can't delete themselves or the company's default account.
  const thrownAway = accounts.filter(
    ({ user_id }) => user_id !== asking.user_id && !findPerson(instance, user_id).is_default,
  );
  for (const account of thrownAway) account.in_bin = deletion;
  closeSessionsOf(
    world,
    instance,
    thrownAway.map(({ user_id }) => user_id),
  );
}

function restore(call: Call) {
  const accounts = namedInBin(call);
  // Other people may have taken the logins of these people since they were deleted.
  const logins = accounts.map(({ user_id }) => findPerson(call.instance, user_id).login.toLowerCase());
  const taken = logins.find(
    (login, place) => findByLogin(call.instance, login) || logins.indexOf(login) < place,
  );
  if (taken) throw refuse(400, `O login ${taken} já está em uso por outra pessoa.`);
  for (const account of accounts) delete account.in_bin;
}

/** Lists people; with `profileId`, only administrators who have this profile. */
const listPeople = {
  'GET /api/:customerId/users': ({ instance, person: asking, query }: Call) => {
    const profile = Number(query.get('profileId'));
    const holders = new Set(
      instance.accounts
        .filter(({ admin_profile_ids }) => admin_profile_ids.includes(profile))
        .map(({ user_id }) => user_id),
    );
    const people = presentPeople(instance).filter(({ user_id }) => !profile || holders.has(user_id));
    const found = inReach(
      instance,
      asking,
      people,
      'activity/edit',
      'user/all',
      'adminProfile/all',
      'certificate/print',
      'instance/edit',
    );
    return pageOf(found, query, ['name', 'login', 'email']);
  },
};

export const administeredPeople: Family = {
  administrators: {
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
    // Each reader of a document has a copy named after the reader's login. The activity editor needs all
    // logins to delete these copies when the document changes.
    'activity/edit': listPeople,
    // Administrators see who has a profile before they delete it.
    'adminProfile/all': listPeople,
    // Administrators choose whose certificates to print.
    'certificate/print': listPeople,
    // The company's settings name the people who approve authenticator apps.
    'instance/edit': listPeople,
    'user/all': {
      ...listPeople,
      'PUT /api/:customerId/users/putInTrash': putInBin,
    },

    'bin/all': {
      'GET /api/:customerId/users/usersFromBin': ({ instance, person, query }) => {
        const thrownAway = inReach(instance, person, instance.people, 'bin/all').flatMap(
          ({ user_id, name }) => {
            const { in_bin } = accountOf(instance, { user_id });
            return in_bin ? { entitiy_type: 'US', entity_id: user_id, name, ...in_bin } : [];
          },
        );
        return pageOf(thrownAway, query, ['name']);
      },
      'PUT /api/:customerId/users/restoreUsersFromBin': restore,
      'DELETE /api/:customerId/users/deleteUsersPermanently': (call) =>
        removePeople(
          call.world,
          call.instance,
          namedInBin(call).map(({ user_id }) => user_id),
        ),
    },
  },
};
