/*
 * Works out which people of a company an audience selects. `peopleMatching` has `checksFor` group
 * the criteria by type or additional field and turn each group into one predicate, through
 * `CHECKS` or `matchesField`. The predicates are built once per call, partly from member lists
 * read at that moment, and then run on each person. A person must pass all predicates of the added
 * criteria and none of the exceptions.
 */
import { groupBy } from 'es-toolkit';
import type { AudienceCriteriaSet, AudienceCriterion } from '../../src/admin/audience/criteria';
import type { DimensionName } from '../../src/admin/audience/dimensions';
import { AUDIENCE_ENTITY_TYPES } from '../../src/data/audienceEntityTypes';
import { isOfNow } from './attempts';
import type { AttributeValue } from './attributes';
import { hasCompleted, hasCompletedAll } from './completions';
import type { Environment } from './environments';
import type { Instance } from './instance';
import { type Person, presentPeople } from './people';
import { ownRounds } from './results';
import type { Round } from './rounds';
import { profilesIn, type TrackProfile } from './trackProfiles';

type Check = (person: Person) => boolean;
/**
 * Ids are held as text, so numbers must go through `String` before a lookup: a set with '7' does
 * not have 7.
 */
type Ids = Set<string>;

/** Checks whether a person takes part in an environment or a track (`has`), and has finished it. */
interface Place {
  has: Check;
  isFinishedBy: Check;
}

const among = (members: { user_id: number }[]): Check => {
  const ids = new Set(members.map(({ user_id }) => user_id));
  return ({ user_id }) => ids.has(user_id);
};

/** Matches people by their roles in the tracks of an environment, such as player or manager. */
const profileCheck = (environment: Environment, isAsked: (profile: TrackProfile) => boolean): Check =>
  among(
    environment.members.filter((member) =>
      profilesIn({ ...environment, members: [member] }, member.user_id).some(isAsked),
    ),
  );

/**
 * Leaving out `ids` gives all environments, while an empty set gives none.
 */
const environmentsNamed = (instance: Instance, ids?: Ids): Place[] =>
  instance.environments
    .filter(({ record }) => !ids || ids.has(String(record.competition_id)))
    .map((environment) => ({
      has: among(environment.members),
      isFinishedBy: ({ user_id }) => hasCompletedAll(instance, environment, user_id),
    }));

const tracksNamed = (instance: Instance, ids: Ids): Place[] =>
  instance.environments.flatMap((environment) =>
    environment.tracks
      .filter(({ record }) => ids.has(String(record.track_id)))
      .map((track) => ({
        has: profileCheck(environment, ({ track_id }) => track_id === track.record.track_id),
        isFinishedBy: ({ user_id }) => hasCompleted(instance, track, user_id),
      })),
  );

const takesPart =
  (places: Place[]): Check =>
  (person) =>
    places.some(({ has }) => has(person));
/**
 * With no places this is true for everybody, so an id that names no environment or track rules
 * nobody out.
 */
const takesNoPart =
  (places: Place[]): Check =>
  (person) =>
    !places.some(({ has }) => has(person));
const hasFinished =
  (places: Place[]): Check =>
  (person) =>
    places.some(({ has, isFinishedBy }) => has(person) && isFinishedBy(person));
/**
 * This is not the opposite of `hasFinished`. Somebody who takes part in two places and has
 * finished one meets both checks, and somebody who takes part in none meets neither.
 */
const hasNotFinished =
  (places: Place[]): Check =>
  (person) =>
    places.some(({ has, isFinishedBy }) => has(person) && !isFinishedBy(person));

/** Numbers by which criteria name the status of an attempt. */
const ATTEMPT_STATUSES: Record<string, string> = {
  aguardando_correcao: '1',
  aprovado: '2',
  concluido: '4',
  em_andamento: '5',
  realizado_fora_prazo: '7',
  reprovado: '8',
};
/**
 * Stands apart from the table because it belongs to no attempt: `attemptCheck` gives it to people
 * who have none.
 */
const NOT_STARTED = '6';

/** Matches people of the module's track by the status of their last attempt at it. */
function attemptCheck(instance: Instance, round: Round, statuses: Ids): Check {
  const isTheirs = takesPart(tracksNamed(instance, new Set([String(round.track_id)])));
  const tries = instance.attempts.filter(
    (attempt) =>
      attempt.round_id === round.round_id && attempt.started_at && isOfNow(instance, round, attempt),
  );
  // A later entry for the same person replaces an earlier one in the map, so the order of
  // `instance.attempts` decides which attempt is the last. Five attempts that end with 'aprovado'
  // leave '2', whatever came before.
  const last = new Map(tries.map(({ user_id, status_id }) => [user_id, ATTEMPT_STATUSES[status_id]]));
  // People with an exemption that has no start date are not reported as not started when they have
  // no attempt. If they do have one, its status is used.
  const isSpared = among(
    instance.exemptions.filter(({ round_id, start_date }) => round_id === round.round_id && !start_date),
  );
  return (person) => {
    const status = last.get(person.user_id) ?? (isSpared(person) ? '' : NOT_STARTED);
    return statuses.has(status) && isTheirs(person);
  };
}

/** Only `attemptStatus` uses `modules`, the modules whose attempts it checks. */
type CreateCheck = (instance: Instance, ids: Ids, modules: Ids) => Check;

/** Functions that create a check of people, keyed by type of criterion. Each filter needs one. */
const CHECKS: Record<string, CreateCheck> & Record<DimensionName, CreateCheck> = {
  competition: (instance, ids) => takesPart(environmentsNamed(instance, ids)),
  competition_not_participate: (instance, ids) => takesNoPart(environmentsNamed(instance, ids)),
  competition_finished: (instance, ids) => hasFinished(environmentsNamed(instance, ids)),
  competition_not_finished: (instance, ids) => hasNotFinished(environmentsNamed(instance, ids)),
  competition_not_participate_any: (instance) => takesNoPart(environmentsNamed(instance)),
  track: (instance, ids) => takesPart(tracksNamed(instance, ids)),
  track_not_participate: (instance, ids) => takesNoPart(tracksNamed(instance, ids)),
  track_finished: (instance, ids) => hasFinished(tracksNamed(instance, ids)),
  track_not_finished: (instance, ids) => hasNotFinished(tracksNamed(instance, ids)),
  // Finds people of the tracks that contain the modules, whether or not they have attempted them.
  // Narrowing by attempt is left to `attemptStatus`, which is a separate check.
  round: (instance, ids) => {
    const tracks = instance.environments.flatMap((environment) => environment.tracks);
    const around = tracks.filter(({ rounds }) => rounds.some(({ round_id }) => ids.has(String(round_id))));
    return takesPart(tracksNamed(instance, new Set(around.map(({ record }) => String(record.track_id)))));
  },
  group:
    (_, ids) =>
    ({ groups }) =>
      groups.some(({ group_id }) => ids.has(String(group_id))),
  user:
    (_, ids) =>
    ({ user_id }) =>
      ids.has(String(user_id)),
  // Here `ids` are statuses, and the modules come from the `round` criteria of the same set.
  // Without such criteria there are no checks, so nobody matches. With several modules, a fitting
  // status in one is enough.
  attemptStatus: (instance, ids, modules) => {
    const checks = instance.environments
      .flatMap(ownRounds)
      .filter(({ round_id }) => modules.has(String(round_id)))
      .map((round) => attemptCheck(instance, round, ids));
    return (person) => checks.some((check) => check(person));
  },
  userProfile: ({ environments }, ids) => {
    const checks = environments.map((environment) =>
      profileCheck(environment, ({ game_profile_id }) => ids.has(String(game_profile_id))),
    );
    return (person) => checks.some((check) => check(person));
  },
  adminProfile: ({ accounts }, ids) => {
    const holders = accounts.filter(({ admin_profile_ids }) =>
      admin_profile_ids.some((id) => ids.has(String(id))),
    );
    return among(holders);
  },
  userStatus:
    (_, ids) =>
    ({ status }) =>
      ids.has(status ? '1' : '0'),
};

type Compare = (own: string, wanted: string, upTo: string) => boolean;

/** Compares numbers by value and other texts alphabetically. Returns less than 0, 0 or more. */
function order(one: string, other: string) {
  // Both texts must be numeric for a comparison by value: '10' then comes after '9', though
  // alphabetically it would come before. Dates such as '2024-05-01' give NaN and are compared as
  // text, which keeps them in order because year, month and day have fixed widths. The text
  // comparison ignores case and accents.
  const difference = Number(one) - Number(other);
  return Number.isNaN(difference) ? one.localeCompare(other, 'pt', { sensitivity: 'base' }) : difference;
}

const COMPARISONS: Record<string, Compare> = {
  equal_to: (own, wanted) => order(own, wanted) === 0,
  // Both ends count as inside.
  in_between: (own, from, to) => order(own, from) >= 0 && order(own, to) <= 0,
  greater_than: (own, wanted) => order(own, wanted) > 0,
  greater_than_or_equal_to: (own, wanted) => order(own, wanted) >= 0,
  less_than: (own, wanted) => order(own, wanted) < 0,
  less_than_or_equal_to: (own, wanted) => order(own, wanted) <= 0,
  contains: (own, wanted) => own.toLowerCase().includes(wanted.toLowerCase()),
  starts_with: (own, wanted) => own.toLowerCase().startsWith(wanted.toLowerCase()),
  ends_with: (own, wanted) => own.toLowerCase().endsWith(wanted.toLowerCase()),
};

/**
 * `??` skips only null and undefined, so an integer of 0 becomes '0' and still counts as entered.
 */
const enteredIn = ({ date, integer, value }: AttributeValue) => String(date ?? integer ?? value ?? '');

function matchesField(values: AttributeValue[], criterion: AudienceCriterion): boolean {
  const { attribute_id, entity_id, target_audience_criteria_type_id: operator } = criterion;
  const own = values.filter((value) => value.attribute_id === attribute_id);
  // Without an operator, the criterion names one of the field's predefined values by id, and what
  // was entered is not compared.
  if (!operator)
    return own.some(({ attribute_value_id }) => String(attribute_value_id) === String(entity_id));
  const entered = own.map(enteredIn).filter(Boolean);
  // Must come before the comparison below, since `some` on an empty list is false. A person with
  // no row for the field counts as empty, just like one whose row holds nothing.
  if (operator === 'is_empty') return entered.length === 0;
  const { start_value = '', end_value = '' } = criterion;
  return entered.some((text) => COMPARISONS[operator]?.(text, start_value, end_value) ?? false);
}

/**
 * Makes one check for each type of criterion and each additional field. Several values of the same type or
 * field are alternatives: a person needs only one of them.
 */
function checksFor(instance: Instance, criteria: AudienceCriterion[]): Check[] {
  const isField = ({ entity_type_id }: AudienceCriterion) =>
    entity_type_id === AUDIENCE_ENTITY_TYPES.additionalField;
  // Fields are taken out first because their `target_audience_criteria_type_id` holds an operator
  // such as 'equal_to', which `typeOf` would return as the type.
  const byType = groupBy(
    criteria.filter((one) => !isField(one)),
    typeOf,
  );
  const idsOf = (type: string) => new Set((byType[type] ?? []).map(({ entity_id }) => String(entity_id)));
  const byField = groupBy(criteria.filter(isField), ({ attribute_id }) => String(attribute_id));
  // A type without an entry in `CHECKS` gets a check that fails for everybody. Among the added
  // criteria it therefore leaves nobody, while among the exceptions it excludes nobody.
  return [
    ...Object.keys(byType).map(
      (type): Check => CHECKS[type]?.(instance, idsOf(type), idsOf('round')) ?? (() => false),
    ),
    ...Object.values(byField).map((rows): Check => {
      // Attributes are kept on accounts, not read from the person, so they are looked up by user
      // id.
      const values = new Map(instance.accounts.map(({ user_id, attributes }) => [user_id, attributes]));
      return ({ user_id }) => rows.some((row) => matchesField(values.get(user_id) ?? [], row));
    }),
  ];
}

const TYPES = Object.entries(AUDIENCE_ENTITY_TYPES);
/** The type of a criterion. If a criterion has none, everybody in its environment, track or group matches. */
const typeOf = ({ target_audience_criteria_type_id, entity_type_id }: AudienceCriterion) =>
  target_audience_criteria_type_id || (TYPES.find(([, code]) => code === entity_type_id)?.[0] ?? '');

/**
 * People who meet all criteria and no exception. Leaves out the accounts that every company has from the
 * start.
 */
export function peopleMatching(instance: Instance, { add, exception = [] }: AudienceCriteriaSet): Person[] {
  // No added criteria means no checks, and `every` is true on an empty list, so everybody but the
  // default accounts is returned. With no exceptions, `some` is false and nobody is excluded.
  const asked = checksFor(instance, add);
  const excluded = checksFor(instance, exception);
  return presentPeople(instance).filter(
    (person) =>
      !person.is_default && asked.every((check) => check(person)) && !excluded.some((check) => check(person)),
  );
}
