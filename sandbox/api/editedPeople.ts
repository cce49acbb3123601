import type { Family } from '../kit/family';
import { groupsOfPerson } from '../world/groups';
import { ownRecord } from '../world/people';
import { chooseTracks } from '../world/trackChoice';
import type { TrackProfile } from '../world/trackProfiles';

/** What an administrator sets about somebody beside their record. */
export const editedPeople: Family = {
  editors: {
    'user/edit': {
      'PUT /api/:customerId/users/:userId/groups': (call) => {
        const ids = call.body<{ group_id: number }[]>().map(({ group_id }) => group_id);
        ownRecord(call).groups = groupsOfPerson(call.instance, ids);
      },

      'PUT /api/:customerId/users/:userId/tracks': (call) => {
        const sent = call.body<{ track_id: number; profile_id: TrackProfile['game_profile_id'] }[]>();
        const chosen = sent.map(({ track_id, profile_id }) => ({ track_id, game_profile_id: profile_id }));
        chooseTracks(call.instance, ownRecord(call), chosen, {
          last_update_origin: Number(call.query.get('origin')),
          last_update_date: call.clock.now().toISOString(),
          updated_by: call.person.user_id,
        });
      },
    },
  },
};
