import { groupBy } from 'es-toolkit';
import { dayText, endOfDay } from '../kit/serviceDates';
import type { Access } from './accesses';
import { type Attempt, attemptsOf, outcomeOfTries } from './attempts';
import { branchOf } from './groups';
import type { Instance } from './instance';
import { type Person, presentPeople } from './people';
import { renewalsOf } from './renewals';
import { isShown, ownRounds, scoringIn } from './results';
import { openingOf, type Round, type RoundPlace, timeOf } from './rounds';
import { MANAGER, profilesIn, type TrackProfile } from './trackProfiles';
import type { Track } from './tracks';

/**
 * Filters for reports and charts: which people, modules and days they count. An empty list filters nothing.
 */
export interface Scope {
  /** The people to count; everybody if missing. */
  people?: Person[];
  competitionIds?: string[];
  trackIds?: string[];
  roundIds?: string[];
  /** Counts the people of these groups and of all groups below them. */
  groupIds?: string[];
  /** Ids of people's roles in a track: "1" must take the track, "2" may take it, "3" manages it. */
  profileIds?: string[];
  /** First and last day, such as "2026-03-02". */
  from?: string;
  to?: string;
  /** Leaves out modules that a person has not begun, which are the great majority in a large company. */
  isBegun?: boolean;
  /** Includes modules that people started in a track they no longer take. */
  hasFormerTracks?: boolean;
}

const idsOf = (query: URLSearchParams, ...names: string[]) =>
  names.flatMap((name) =>
    (query.get(name) ?? '').split(',').filter((id) => id && id !== '0' && id !== 'null'),
  );

const dayIn = (query: URLSearchParams, name: string) => query.get(name)?.match(/^\d{4}-\d\d-\d\d/)?.[0];

/** Reads the filters of a dashboard or a report, which name their parameters differently. */
export const readScope = (query: URLSearchParams): Scope => ({
  competitionIds: idsOf(query, 'competitionId', 'competitionIds'),
  trackIds: idsOf(query, 'trackId', 'trackIds'),
  roundIds: idsOf(query, 'roundId', 'roundIds'),
  groupIds: idsOf(query, 'groupId', 'groupIds'),
  profileIds: idsOf(query, 'userProfileIds', 'profileUserTrackIds'),
  from: dayIn(query, 'startDate'),
  to: dayIn(query, 'endDate'),
});

/** A person's result in a module. People who have not begun the module have one, too. */
export interface Doing extends RoundPlace, Omit<ReturnType<typeof outcomeOfTries>, 'status'> {
  person: Person;
  points: number;
  /** The person's role in the track; missing if the person no longer takes the track. */
  profile?: TrackProfile;
  /** The attempts that decide about `status`, all from the same time through the track. */
  turn: Attempt[];
  /** Status of the last attempt; "dispensado" for exempted people who have not finished the module. */
  status: ReturnType<typeof outcomeOfTries>['status'] | 'dispensado';
}

const UNTOUCHED = outcomeOfTries([]);

const isMeant = (ids: string[] | undefined, id: number) => !ids?.length || ids.includes(String(id));

export const isWithin = ({ from, to }: Scope, day: string) => (!from || day >= from) && (!to || day <= to);

/**
 * The day on which reports count an attempt: the day it ended, or the day it began if it is still running.
 */
export const dayOf = ({ ended_at, started_at }: Attempt) => dayText(ended_at ?? started_at!);

/** The moment whose state the filters ask for: the end of their last day, or now. */
const endOf = ({ to }: Scope, now: Date) => (to && to < dayText(now) ? endOfDay(to) : now);

function peopleIn(instance: Instance, { people = presentPeople(instance), groupIds = [] }: Scope): Person[] {
  if (!groupIds.length) return people;
  const ids = new Set(groupIds.flatMap((id) => branchOf(instance.groups, Number(id))));
  return people.filter(({ groups }) => groups.some(({ group_id }) => ids.has(group_id)));
}

/**
 * Returns a function that picks the attempts which decide about a module's status. If a person has to repeat
 * the track, the earlier result counts until the module is finished again or the repetition is due. With a
 * first day in `scope`, the latest attempts of that time decide.
 */
export function turnsIn(instance: Instance, { from, to }: Scope, now: Date) {
  const until = endOf({ to }, now);
  const hasCome = (moment: string) => new Date(moment) <= until;
  return ({ track_id }: Round, begun: Attempt[]): Attempt[] => {
    const last = begun.at(-1);
    if (!last) return begun;
    const turnOf = (id: number | null = null) => begun.filter(({ renewal_id }) => renewal_id === id);
    if (from) return turnOf(last.renewal_id);
    const renewals = renewalsOf(instance, track_id, last.user_id).filter((one) => hasCome(one.opened_at));
    const [renewal, previous] = renewals.toReversed();
    const current = turnOf(renewal?.renewal_id);
    if (!renewal || current.at(-1)?.ended_at || hasCome(renewal.due_at)) return current;
    const earlier = turnOf(previous?.renewal_id);
    return earlier.at(-1)?.ended_at ? earlier : current;
  };
}

/** Lists each person's result in each of their modules. */
export function doingsIn(instance: Instance, scope: Scope, now: Date): Doing[] {
  const people = peopleIn(instance, scope);
  const turnOf = turnsIn(instance, scope, now);
  const until = endOf(scope, now);
  const hasDays = Boolean(scope.from || scope.to);
  const isAsked = (attempt: Attempt) =>
    attempt.started_at !== null && (!hasDays || isWithin(scope, dayOf(attempt)));
  const triesOf = new Map(
    people.map(({ user_id }) => [user_id, attemptsOf(instance, user_id).filter(isAsked)]),
  );
  const spared = new Set(instance.exemptions.map(({ round_id }) => round_id));
  const doings: Doing[] = [];

  for (const environment of instance.environments) {
    if (!isMeant(scope.competitionIds, environment.record.competition_id)) continue;
    const places = new Map(
      environment.tracks
        .filter(({ record }) => isMeant(scope.trackIds, record.track_id))
        .map((track) => [
          track.record.track_id,
          ownRounds({ tracks: [track] })
            .filter(({ round_id }) => isMeant(scope.roundIds, round_id))
            .map((round) => ({ track, round, hasSpared: !round.start_date || spared.has(round.round_id) })),
        ]),
    );
    const pointsAt = scoringIn(instance, environment);
    for (const person of people) {
      const own = triesOf.get(person.user_id)!;
      if (scope.isBegun && !own.length) continue;
      const tries = groupBy(own, ({ round_id }) => round_id);
      const profiles = profilesIn(environment, person.user_id);
      const isFormer = (id: number) => !profiles.some(({ track_id }) => track_id === id);
      const hasFormer = scope.hasFormerTracks && own.length > 0 && !scope.profileIds?.length;
      const taken: [number, TrackProfile?][] = [
        ...profiles
          .filter(({ game_profile_id }) => isMeant(scope.profileIds, game_profile_id))
          .map((profile): [number, TrackProfile] => [profile.track_id, profile]),
        ...(hasFormer ? [...places.keys()].filter(isFormer).map((id): [number] => [id]) : []),
      ];
      for (const [trackId, profile] of taken) {
        for (const { track, round, hasSpared } of places.get(trackId) ?? []) {
          const here = tries[round.round_id];
          if ((scope.isBegun || !profile) && !here) continue;
          const { tries: begun, seconds } = here ? outcomeOfTries(here) : UNTOUCHED;
          const turn = turnOf(round, begun);
          const { status_id: status = UNTOUCHED.status, ended_at = null } = turn.at(-1) ?? {};
          const isSpared =
            !ended_at && hasSpared && openingOf(instance, round, person.user_id, until) === 'exempted';
          // List the fields one by one: there may be millions of rows, and `...row` would be many times
          // slower.
          doings.push({
            environment,
            track,
            round,
            person,
            profile,
            tries: begun,
            turn,
            status: isSpared ? 'dispensado' : status,
            ended_at,
            points: here ? pointsAt(round, person.user_id, here) : 0,
            seconds,
          });
        }
      }
    }
  }
  return doings;
}

/**
 * Returns a function that tells whether a result counts in numbers of people and percentages. Inactive people
 * don't count. Managers of the track, and tracks and modules that learners don't see, only count if the
 * filters name them.
 */
export const isCountedIn =
  ({ profileIds, trackIds, roundIds }: Scope) =>
  ({ person, profile, track, round }: Doing) =>
    person.status &&
    (Boolean(profileIds?.length) || profile?.game_profile_id !== MANAGER) &&
    (Boolean(roundIds?.length) || (round.visible && (Boolean(trackIds?.length) || isShown(track))));

/**
 * Returns a function that tells whether a result counts in percentages of completed modules: those of
 * learners, in modules that had started by the last day of `scope`, or by today.
 */
export function isPlannedIn(instance: Instance, scope: Scope, now: Date) {
  const isCounted = isCountedIn(scope);
  const day = { to: scope.to ?? dayText(now) };
  const until = endOf(scope, now);
  return (doing: Doing): boolean => {
    if (!isCounted(doing)) return false;
    const { start } = timeOf(instance, doing.round, doing.person.user_id, until) ?? {};
    return doing.tries.length > 0 || !start || isWithin(day, dayText(start));
  };
}

export const isExempted = ({ status }: Doing) => status === 'dispensado';

/**
 * People whom the filters match. Filters for environments, tracks and modules match the people who take part.
 */
export function peopleMeant(instance: Instance, scope: Scope): Person[] {
  const { competitionIds, trackIds, roundIds, profileIds } = scope;
  const people = peopleIn(instance, scope);
  if (![competitionIds, trackIds, roundIds, profileIds].some((chosen) => chosen?.length)) return people;

  const hasModule = (track: Track) =>
    !roundIds?.length || ownRounds({ tracks: [track] }).some(({ round_id }) => isMeant(roundIds, round_id));
  const places = instance.environments
    .filter(({ record }) => isMeant(competitionIds, record.competition_id))
    .map((environment) => ({
      environment,
      tracks: environment.tracks
        .filter((track) => isMeant(trackIds, track.record.track_id) && hasModule(track))
        .map(({ record }) => record.track_id),
    }));
  return people.filter(({ user_id }) =>
    places.some(({ environment, tracks }) =>
      profilesIn(environment, user_id).some(
        ({ track_id, game_profile_id }) => tracks.includes(track_id) && isMeant(profileIds, game_profile_id),
      ),
    ),
  );
}

export function accessesIn(instance: Instance, scope: Scope): Access[] {
  const ids = new Set(peopleMeant(instance, scope).map(({ user_id }) => user_id));
  return instance.accesses.filter(({ user_id, day }) => ids.has(user_id) && isWithin(scope, day));
}
