/*
 * Serves the administration's requests about a company's achievements, and a list of store items
 * found in chosen environments. The handlers work directly on `instance.achievements`: requests
 * for one achievement find it with `named`, and lists shorten their records with `rowOf`. Creation
 * and change both pass the request's body through `kept`, which decides what a client may store.
 * The three lists answer "not found" when they have nothing to show, so callers don't get an empty
 * list.
 */
import { type Call, Created, type Family } from '../kit/family';
import { idsIn, listOf, pageOf } from '../kit/lists';
import { nothingFound } from '../kit/refusal';
import type { Achievement, Condition } from '../world/achievements';
import { findPerson } from '../world/people';
import { itemName, PRODUCTS } from '../world/storeItems';
import { nextId, type World } from '../world/world';

/**
 * Compares ids as text because the path parameter is a string. Throws if nothing matches, so
 * callers can use the result without a check.
 */
function named({ instance, param }: Call): Achievement {
  const found = instance.achievements.find((one) => String(one.achievement_id) === param('achievementId'));
  if (!found) throw nothingFound();
  return found;
}

/**
 * Leaves out `settings` and `user_achievements`, so lists don't reveal who has reached an
 * achievement.
 */
const rowOf = ({ achievement_id, name, description, status }: Achievement) => ({
  achievement_id,
  name,
  description,
  status,
});

/** Gives new conditions an id and drops empty ones. */
const conditionsFrom = (world: World, conditions: Condition[]): Condition[] =>
  conditions
    .filter((condition) => condition.achievement_pre_requisite_condition_details.length > 0)
    .map((condition) => ({
      achievement_pre_requisite_id: condition.achievement_pre_requisite_id || nextId(world),
      achievement_pre_requisite_condition_details: condition.achievement_pre_requisite_condition_details.map(
        ({ achievement_id }) => ({ achievement_id: Number(achievement_id) }),
      ),
    }));

/** Fields of a saved achievement. Administrators can't change who has reached it. */
function kept({ world, body }: Call): Partial<Achievement> {
  // Fields are copied by name, so an `achievement_id` or `user_achievements` in the body is
  // ignored. The change request assigns this result over the stored record, which therefore keeps
  // its id and its learners, while `settings` is replaced as a whole. The body must contain
  // `settings`, because its properties are read without a default.
  const form = body<Achievement>();
  const { settings, achievement_competition = [], achievement_item_store } = form;
  // A missing list is stored as a null prerequisite. A list that is empty, or whose conditions are
  // all dropped, is stored as `{ conditions: [] }`.
  const conditions = settings.achievement_pre_requisite?.conditions;
  return {
    name: form.name,
    description: form.description,
    icon: form.icon,
    user_notification: form.user_notification,
    status: form.status,
    achievement_type_id: form.achievement_type_id,
    can_be_collective: form.can_be_collective ?? false,
    settings: {
      criteria_id: settings.criteria_id,
      round_id: settings.round_id ?? null,
      value: settings.value ?? null,
      achievement_pre_requisite: conditions ? { conditions: conditionsFrom(world, conditions) } : null,
    },
    achievement_competition: achievement_competition.map(({ competition_id }) => ({
      competition_id: Number(competition_id),
    })),
    achievement_item_store: {
      items_avatar: (achievement_item_store?.items_avatar ?? []).map((item) => ({
        item_id: Number(item.item_id),
        incluir_no_avatar: item.incluir_no_avatar === true,
      })),
    },
  };
}

export const achievements: Family = {
  editors: {
    AchievementManagement: {
      'GET /api/:customerId/achievements': ({ instance, query }) => {
        const page = pageOf(instance.achievements.map(rowOf), query, ['name', 'description']);
        if (!page.count) throw nothingFound();
        return page;
      },
      'GET /api/:customerId/achievements/competition': ({ instance, query }) => {
        // One matching link is enough. Without `competitionId` the query gives null, which equals
        // no string, so the answer is "not found".
        const found = instance.achievements.filter(({ achievement_competition }) =>
          achievement_competition.some(
            ({ competition_id }) => String(competition_id) === query.get('competitionId'),
          ),
        );
        if (!found.length) throw nothingFound();
        return listOf(found.map(rowOf));
      },
      'GET /api/:customerId/achievements/:achievementId': (call) => {
        // Takes the learners out of the record to send them in another form: a login looked up
        // from each `user_id`, and the date.
        const { user_achievements, ...achievement } = named(call);
        return {
          result: {
            ...achievement,
            user_achievements: user_achievements.map(({ user_id, registration_date }) => ({
              login: findPerson(call.instance, user_id).login,
              registration_date,
            })),
          },
        };
      },
      'POST /api/:customerId/achievements': (call) => {
        const achievement_id = nextId(call.world);
        // The id and the empty list of learners follow the spread because `kept` returns a partial
        // record without them; together they make it complete.
        call.instance.achievements.push({
          ...(kept(call) as Achievement),
          achievement_id,
          user_achievements: [],
        });
        return new Created({ achievement_id });
      },
      'PUT /api/:customerId/achievements/:achievementId': (call) =>
        void Object.assign(named(call), kept(call)),
      'DELETE /api/:customerId/achievements': ({ instance, query }) => {
        // Ids that match no achievement are passed over without an error.
        const ids = idsIn(query, 'achievementIds');
        instance.achievements = instance.achievements.filter(
          ({ achievement_id }) => !ids.includes(String(achievement_id)),
        );
      },

      'GET /api/:customerId/competitions/store/achievement/itemsbycompetitioncollection': (call) => {
        const { instance, person, query } = call;
        const environments = idsIn(query, 'competitionId');
        // An item placed in two environments appears twice here. That does no harm, because the
        // list only answers `includes`, and the rows come from `store_items`.
        const placed = instance.environments
          .filter(({ record }) => environments.includes(String(record.competition_id)))
          .flatMap(({ store }) => store.items.map(({ item_id }) => item_id));
        // An item must meet three conditions: it is placed in a chosen environment, its category
        // isn't `PRODUCTS`, and it isn't marked 'loja'.
        const given = instance.store_items.filter(
          ({ item_id, category_id, available_in_id }) =>
            placed.includes(item_id) && category_id !== PRODUCTS && available_in_id !== 'loja',
        );
        if (!given.length) throw nothingFound();
        return listOf(
          given.map((item) => ({
            item_id: item.item_id,
            name: itemName(item, person.language_id),
            thumb_url: item.thumb_url,
          })),
        );
      },
    },
  },
};
