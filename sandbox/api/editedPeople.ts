/*
 * Reads and saves the parts of a person that have requests of their own. In each handler,
 * `call.person` is the administrator who asks, while `ownRecord(call)` gives the person being
 * edited. The handlers turn the request's rows into plain ids or stored fields and pass them on
 * together with the administrator, for checks or as the author of the change.
 */
import type { Family } from '../kit/family';
import { listOf } from '../kit/lists';
import { refuse } from '../kit/refusal';
import { keepOwnAccess } from '../world/ownAccess';
import { accountOf, ownRecord } from '../world/people';
import { chosenGroups } from '../world/reach';
import { mayManageAdmins } from '../world/rights';
import { chooseTracks } from '../world/trackChoice';
import type { TrackProfile } from '../world/trackProfiles';

/**
 * A person's groups, tracks and administrator profiles, which the person's form saves in separate requests.
 */
export const editedPeople: Family = {
  editors: {
    'user/edit': {
      'PUT /api/:customerId/users/:userId/groups': (call) => {
        const ids = call.body<{ group_id: number }[]>().map(({ group_id }) => group_id);
        const person = ownRecord(call);
        // The new groups come from `chosenGroups`, which also receives the administrator and the
        // present groups, and not straight from the request.
        person.groups = chosenGroups(call.instance, call.person, person.groups, ids);
      },

      'PUT /api/:customerId/users/:userId/tracks': (call) => {
        const sent = call.body<{ track_id: number; profile_id: TrackProfile['game_profile_id'] }[]>();
        // The request calls the field `profile_id`, but choices of tracks use `game_profile_id`.
        const chosen = sent.map(({ track_id, profile_id }) => ({ track_id, game_profile_id: profile_id }));
        chooseTracks(call.instance, ownRecord(call), chosen, {
          last_update_origin: Number(call.query.get('origin')),
          last_update_date: call.clock.now().toISOString(),
          updated_by: call.person.user_id,
        });
      },

      'GET /api/:customerId/users/:userId/adminProfiles': (call) => {
        // Administrator profiles belong to the account, not to the person's record.
        const { admin_profile_ids } = accountOf(call.instance, ownRecord(call));
        return listOf(admin_profile_ids.map((profile_id) => ({ profile_id })));
      },
      'PUT /api/:customerId/users/:userId/adminProfiles': (call) => {
        // The right to edit people, which opens this route, isn't enough to change administrator
        // profiles.
        if (!mayManageAdmins(call.instance, call.person)) {
          throw refuse(403, 'Você não tem permissão para alterar perfis de administrador.');
        }
        const sent = call.body<{ profile_id: number | string }[]>();
        const person = ownRecord(call);
        const account = accountOf(call.instance, person);
        // Ids can arrive as text. Without the conversion, `includes` below would not find 3 in a
        // list with "3".
        const ids = sent.map(({ profile_id }) => Number(profile_id));
        // The last argument tells whether a present profile would be lost: from 1 and 2 to 2 and 3
        // it is true, from 1 to 1 and 2 it is false. This has to run before the assignment, while
        // the old list is still there.
        keepOwnAccess(
          call.person,
          person,
          account.admin_profile_ids.some((id) => !ids.includes(id)),
        );
        account.admin_profile_ids = ids;
      },
    },
  },
};
