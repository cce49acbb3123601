/*
 * Answers requests for the general ranking, and for a person's skills and achievements, from the
 * data of the instance.
 */
import type { Family } from '../kit/family';
import { listOf, pageOf } from '../kit/lists';
import { iconAddress } from '../world/achievements';
import { isOpen, memberOf } from '../world/environments';
import { ownRecord } from '../world/people';
import { generalRanking, skillsOf } from '../world/ranking';

/** Data about people across all environments. */
export const home: Family = {
  people: {
    'GET /api/:customerId/ranking/general': ({ instance, person, query }) => {
      const rows = generalRanking(instance);
      const isOwn = query.get('onlyUserLoggedRanking') === 'true';
      // Filters after ranking everybody, so a person's own row keeps the values computed among all
      // people. Any value but "true" gives the full list.
      return pageOf(isOwn ? rows.filter(({ user_id }) => user_id === person.user_id) : rows, query, []);
    },

    'GET /api/:customerId/users/:userId/skills': (call) => listOf(skillsOf(call.instance, ownRecord(call))),

    'GET /api/:customerId/users/:userId/achievements': (call) => {
      const { instance } = call;
      const person = ownRecord(call);
      // Only open environments that the person belongs to count, so an achievement tied just to
      // closed ones isn't listed, even when the person already holds it.
      const own = instance.environments
        .filter((environment) => isOpen(environment) && memberOf(environment, person))
        .map(({ record }) => record.competition_id);
      return listOf(
        instance.achievements
          .filter(
            ({ status, achievement_competition }) =>
              status && achievement_competition.some(({ competition_id }) => own.includes(competition_id)),
          )
          .map((achievement) => {
            const { achievement_id, name, user_achievements } = achievement;
            // Without an entry for this person the achievement is still listed, with a null date
            // and `unblocked: false`.
            const held = user_achievements.find(({ user_id }) => user_id === person.user_id);
            return {
              achievement_id,
              name,
              icon: iconAddress(instance, achievement),
              date: held?.registration_date ?? null,
              unblocked: held !== undefined,
            };
          }),
      );
    },
  },
};
