/*
 * Lists, reads, creates, changes and deletes activities, and tells which modules contain them. For
 * requests with a type in the path, `typeIn` translates it and `ofType` checks that the stored
 * activity fits it. Creation and change share `recordIn`, which validates the body and brings it
 * into the stored form. The records are in `instance.activities`, while modules keep lists of
 * their own that `placesOf` searches by id, so a deletion has to update both.
 */
import { omit, pick } from 'es-toolkit';
import { type ActivityTypeId, activityTypeTable } from '../../src/data/activityTypeTable';
import { changeBy, creationBy } from '../kit/authors';
import { type Call, Created, type Family } from '../kit/family';
import { idsIn, listOf, pageOf } from '../kit/lists';
import { nothingFound, refuse } from '../kit/refusal';
import { type Activity, type Alternative, findActivity, newActivity } from '../world/activities';
import { type SentActivity, TYPE_RULES } from '../world/activityTypes';
import type { Instance } from '../world/instance';
import { askAgain, forgetAnswers } from '../world/reprocessing';
import { nextId } from '../world/world';

/**
 * Maps the lower-case path of each type to its id. `typeIn` lowers the parameter's case as well,
 * so requests match in any spelling of upper and lower case.
 */
const TYPES = new Map(
  (Object.keys(activityTypeTable) as ActivityTypeId[]).map((id) => [
    activityTypeTable[id].path.toLowerCase(),
    id,
  ]),
);
const AUTHORS = [
  'createdby',
  'created_by_name',
  'registration_date',
  'updated_by',
  'updated_by_name',
  'last_update',
];
/** Fields that clients send with an activity, but that separate requests save. */
const STORED_BESIDE = ['form_questions', 'questions', 'minigame_questions', 'minigame_answers'];
/** Number of activities that the administration's list contains before people press "show all". */
const NEWEST = 100;

/**
 * An unknown path ends here as "not found", so the callers can rely on a valid type id.
 */
function typeIn({ param }: Call): ActivityTypeId {
  const type = TYPES.get(param('type').toLowerCase());
  if (!type) throw nothingFound();
  return type;
}

/** Checks an activity from a request and returns the data to store. New alternatives get an id. */
function recordIn(call: Call, type: ActivityTypeId, sent: SentActivity): Partial<Activity> {
  // Types without an entry in `TYPE_RULES`, or without their own `read`, use the body as it was
  // sent.
  const { needsRightAnswer, read = (own: SentActivity) => own } = TYPE_RULES[type] ?? {};
  // Removes ids and the type from the body. `change` assigns the result over the stored activity,
  // so an `activity_id` left in here would replace the real one.
  const { activity_id, activity_type, customerId, reopen_attempts, ...rest } = read(sent);
  const record: SentActivity = omit(rest, STORED_BESIDE);
  const { alternatives = [], skills_activities } = record;
  // A title of spaces alone counts as missing. The check also applies to changes, so these must
  // send the title again.
  if (!record.title?.trim()) throw refuse(400, 'Dê um nome à atividade.');
  if (needsRightAnswer && !alternatives.some(({ is_correct }) => is_correct)) {
    throw refuse(400, 'Marque pelo menos uma alternativa correta.');
  }
  // The defaults follow the spread and so win over the sent values. An alternative with `order`
  // "2" gets 2, one without `order` gets 0, and an existing `alternative_id` is kept. The first
  // entry of `skills_activities` supplies `skill_id`; without one it becomes undefined, which
  // clears the skill when a change is assigned. `changeBy` comes last, so clients can't override
  // the fields it sets.
  return {
    ...record,
    statement: record.statement ?? '',
    image: record.image ?? '',
    skill_id: skills_activities?.[0]?.skill_id,
    alternatives: alternatives.map(
      (alternative): Alternative => ({
        ...alternative,
        alternative_id: alternative.alternative_id || nextId(call.world),
        order: Number(alternative.order ?? 0),
        text: alternative.text ?? '',
        is_correct: alternative.is_correct === true,
        allow_hide: alternative.allow_hide === true,
      }),
    ),
    ...changeBy(call),
  };
}

/** Creates one activity, or several if the request holds a list. */
function create(call: Call) {
  const type = typeIn(call);
  const sent = call.body<SentActivity | SentActivity[]>();
  // Wrapping and flattening turns a single activity into a list of one and leaves a list as it is.
  // Every record is built before any is stored, so if one is refused, none of the request's
  // activities is added.
  const made = [sent].flat().map((one) => {
    const record = recordIn(call, type, one);
    return newActivity({
      ...record,
      ...creationBy(call),
      activity_id: nextId(call.world),
      activity_type: { activity_type_id: TYPE_RULES[type]?.typeOf?.(record) ?? type },
    });
  });
  call.instance.activities.push(...made);
  // The answer has the shape of the request: a list gets a list, even with one entry, and a single
  // activity gets a single record.
  return new Created(Array.isArray(sent) ? made : made[0]);
}

/**
 * Accepts an activity of another type if both types use the very same `typeOf` function, because
 * saving can move an activity between such types. The test that `typeOf` exists matters: without
 * it, two types that both lack the function would compare as undefined and count as related.
 */
function ofType({ instance, param }: Call, type: ActivityTypeId): Activity {
  const activity = findActivity(instance, param('activityId'));
  const own = activity.activity_type.activity_type_id;
  const typeOf = TYPE_RULES[type]?.typeOf;
  const isShared = typeOf && typeOf === TYPE_RULES[own]?.typeOf;
  if (own !== type && !isShared) throw nothingFound();
  return activity;
}

function change(call: Call) {
  const type = typeIn(call);
  const activity = ofType(call, type);
  // The type is worked out after the assignment, so `typeOf` sees the merged activity, including
  // stored fields that the request left out.
  Object.assign(activity, recordIn(call, type, call.body<SentActivity>()));
  activity.activity_type.activity_type_id = TYPE_RULES[type]?.typeOf?.(activity) ?? type;
  return activity;
}

/**
 * Builds a handler from a way to find the type. By default the type comes from the path; the
 * learners' routes pass a fixed type, because their paths have no `:type` parameter.
 */
const read =
  (typeOf = typeIn) =>
  (call: Call) => {
    const activity = ofType(call, typeOf(call));
    const { skill_id } = activity;
    // Rebuilds the nested form from the stored `skill_id`: skill 7 becomes `[{ skills: { skill_id:
    // 7 } }]`, and no skill becomes an empty list.
    return { result: { ...activity, skills_activities: skill_id ? [{ skills: { skill_id } }] : [] } };
  };

/** Modules that contain an activity, with their tracks and environments. */
const placesOf = ({ environments }: Instance, activityId: number) =>
  environments.flatMap(({ record: { competition_id, name }, tracks }) =>
    tracks.flatMap(({ record: { track_id, description }, rounds }) =>
      rounds
        .filter(({ activities }) => activities.some(({ activity_id }) => activity_id === activityId))
        .map((round) => ({
          competition_id,
          competition_name: name,
          track_id,
          track_description: description,
          round_id: round.round_id,
          round_name: round.name,
        })),
    ),
  );

function list({ instance, query }: Call) {
  const type = query.get('activityTypeId');
  const competitionId = query.get('competitionId');
  // Filters that the query doesn't name let everything through. Places are found before the
  // competition filter, which needs them, and `total_of_rounds` still counts modules in other
  // environments. New activities are added at the end, so reversing puts them first.
  const rows = instance.activities
    .filter(({ activity_type }) => !type || activity_type.activity_type_id === type)
    .map((activity) => ({ activity, places: placesOf(instance, activity.activity_id) }))
    .filter(
      ({ places }) =>
        !competitionId || places.some(({ competition_id }) => String(competition_id) === competitionId),
    )
    .map(({ activity, places }) => ({
      activity_id: activity.activity_id,
      title: activity.title,
      statement: activity.statement,
      activity_type: activity.activity_type,
      status: activity.status !== false,
      total_of_rounds: places.length,
      ...pick(activity, AUTHORS),
    }))
    .reverse();
  // Writes the default into the query itself, so it must happen before `pageOf` receives the
  // query. A `take` sent by the client stays as it is.
  if (!query.has('take')) query.set('take', String(NEWEST));
  return pageOf(rows, query, ['activity_id', 'title']);
}

function remove(call: Call) {
  const { instance } = call;
  // Ids become numbers because `includes` compares strictly with the numeric `activity_id`.
  const ids = idsIn(call.query, 'activityIds').map(Number);
  // Answers have to be forgotten before the modules are changed: `placesOf` finds a module through
  // its list of activities, and would find none once the activity is gone from it.
  for (const id of ids) {
    for (const { round_id } of placesOf(instance, id)) forgetAnswers(instance, round_id, id);
  }
  for (const round of instance.environments.flatMap(({ tracks }) => tracks).flatMap(({ rounds }) => rounds)) {
    round.activities = round.activities.filter(({ activity_id }) => !ids.includes(activity_id));
  }
  // Certificates and participants carry an `activity_id` too, so the same test clears them along
  // with the activities.
  const isOther = ({ activity_id }: { activity_id: number }) => !ids.includes(activity_id);
  instance.activities = instance.activities.filter(isOther);
  instance.issued_certificates = instance.issued_certificates.filter(isOther);
  instance.participants = instance.participants.filter(isOther);
}

export const activities: Family = {
  // To play a certificate or a live class, the learner's page loads the activity's whole record.
  people: {
    [`GET /api/:customerId/activities/${activityTypeTable.certificado.path}/:activityId`]: read(
      () => 'certificado',
    ),
    [`GET /api/:customerId/activities/${activityTypeTable.teams.path}/:activityId`]: read(() => 'teams'),
  },
  editors: {
    // The module editor lists activities to choose from.
    'round/all': { 'GET /api/:customerId/activities': list },
    'activity/edit': {
      'GET /api/:customerId/activities': list,
      'GET /api/:customerId/activities/:activityId/relationships': ({ instance, param }) => {
        // Takes the id from the record because `placesOf` compares numbers, while the parameter is
        // text.
        const { activity_id } = findActivity(instance, param('activityId'));
        return listOf([{ activity_code: activity_id, relationships: placesOf(instance, activity_id) }]);
      },
      'DELETE /api/:customerId/activities': remove,
      'GET /api/:customerId/activities/:type/:activityId': read(),
      'POST /api/:customerId/activities/:type': create,
      'PUT /api/:customerId/activities/:type/:activityId': change,
      'POST /api/:customerId/attempts/reprocessAttemptsByActivity/:activityId': ({
        world,
        instance,
        clock,
        param,
      }) => askAgain({ world, instance, now: clock.now() }, Number(param('activityId'))),
    },
  },
};
