/*
 * Reports progress at every level from a whole environment down to single learners. The handlers
 * start from `doingsAt`, which collects the progress records that the asking person may see and
 * throws if there are none. They differ in how they divide these records: `rowsBy` by an id,
 * `groupRows` by group, and `userRows` into one row per record. Except for single learners and a
 * module's answers, `adhesionOf` then computes the figures of each part.
 */
import { groupBy } from 'es-toolkit';
import { adhesionOf, answersAt } from '../analytics/adhesion';
import type { Call, Family } from '../kit/family';
import { nothingFound } from '../kit/refusal';
import { type Doing, doingsIn, isPlannedIn, readScope } from '../world/counting';
import { branchOf, type Group } from '../world/groups';
import { presentPeople } from '../world/people';
import { inReach } from '../world/reach';

/**
 * Learners' progress in an environment, or in only one of its modules. Leaves out modules that start later.
 */
function doingsAt({ instance, person, query, clock, param }: Call, roundId?: string): Doing[] {
  // The ids from the path follow the spread, so they replace any that `readScope` took from the
  // query. An empty `roundIds` sets no limit to one module.
  const scope = {
    ...readScope(query),
    competitionIds: [param('competitionId')],
    roundIds: roundId ? [roundId] : [],
    people: inReach(instance, person, presentPeople(instance), 'chart/home'),
  };
  // Both steps use the same moment, so a module can't start between them.
  const now = clock.now();
  const doings = doingsIn(instance, scope, now).filter(isPlannedIn(instance, scope, now));
  if (!doings.length) throw nothingFound();
  return doings;
}

const environmentOf = ({ environment: { record } }: Doing) => ({
  competition_id: record.competition_id,
  competition_name: record.name,
});

const roundOf = (doing: Doing) => ({
  ...environmentOf(doing),
  track_id: doing.track.record.track_id,
  track_name: doing.track.record.description,
  round_id: doing.round.round_id,
  round_name: doing.round.name,
});

/** Returns a row of progress figures for each id that `idOf` finds. */
const rowsBy = (doings: Doing[], idOf: (doing: Doing) => number, read: (doing: Doing) => object) =>
  Object.values(groupBy(doings, idOf)).map((part) => ({ ...read(part[0]!), ...adhesionOf(part) }));

/**
 * Returns a row for each group below the chosen groups, and one for people who belong directly to a chosen
 * group.
 */
function groupRows(call: Call) {
  const { groups } = call.instance;
  const doings = doingsAt(call, call.param('roundId'));
  // Splitting an empty text gives one empty entry, which the filter drops: "4,9" becomes [4, 9],
  // and a missing `groupId` becomes [].
  const above = (call.query.get('groupId') ?? '').split(',').filter(Boolean).map(Number);
  // A group whose parent isn't among the company's groups also counts as a top group, so it still
  // shows when no group is chosen.
  const isTop = ({ parent_group_id }: Group) => !groups.some(({ group_id }) => group_id === parent_group_id);
  const below = groups.filter((group) =>
    above.length ? above.includes(group.parent_group_id ?? 0) : isTop(group),
  );
  // Returns a list of one row or none, so `flatMap` leaves out groups without progress. Someone
  // who belongs to several of the `ids` is counted once in the row.
  const rowOf = ({ group_id, name }: Group, ids: number[], is_last_level: boolean) => {
    const own = doings.filter(({ person }) => person.groups.some((group) => ids.includes(group.group_id)));
    if (!own.length) return [];
    return [{ ...roundOf(own[0]!), group_id, group_name: name, is_last_level, ...adhesionOf(own) }];
  };
  // The chosen groups come first, matched by their own id alone; the groups below them follow,
  // each with its whole branch.
  const rows = [
    ...groups
      .filter(({ group_id }) => above.includes(group_id))
      .flatMap((group) =>
        rowOf({ ...group, name: `${group.name}, fora dos subgrupos` }, [group.group_id], true),
      ),
    ...below.flatMap((group) => {
      // A branch with a single id has nothing below it: [7] is a last level, [7, 8] isn't.
      const branch = branchOf(groups, group.group_id);
      return rowOf(group, branch, branch.length === 1);
    }),
  ];
  if (!rows.length) throw nothingFound();
  return rows;
}

function userRows(call: Call) {
  const groupId = call.param('groupId');
  // Supplies only the id and name for the rows; which people appear depends on their own groups.
  const group = call.instance.groups.find(({ group_id }) => String(group_id) === groupId);
  const own = doingsAt(call, call.param('roundId')).filter(({ person }) =>
    person.groups.some(({ group_id }) => String(group_id) === groupId),
  );
  if (!own.length) throw nothingFound();
  // An exempted learner is reported as 'nao_iniciado' with `is_exempted` true; other statuses pass
  // through unchanged. A missing end date becomes an empty text.
  return own.map((doing) => ({
    ...roundOf(doing),
    group_id: group?.group_id,
    group_name: group?.name,
    user_id: doing.person.user_id,
    login: doing.person.login,
    user_name: doing.person.name,
    finalization_date: doing.ended_at ?? '',
    is_exempted: doing.status === 'dispensado',
    attempt_status_id: doing.status === 'dispensado' ? 'nao_iniciado' : doing.status,
  }));
}

/**
 * Contains the HTTP method as well as the path, so the deeper routes are made by adding to its
 * end.
 */
const PLACE = 'GET /api/:customerId/reports/adhesionScore/competitions/:competitionId';

/** Progress figures of an environment, of its modules, and of a module's groups. */
export const adhesion: Family = {
  editors: {
    'chart/home': {
      // `groupBy` uses the ids as object keys, and JavaScript lists whole-number keys in ascending
      // order, so rows come out sorted by id.
      [PLACE]: (call) =>
        rowsBy(doingsAt(call), ({ environment }) => environment.record.competition_id, environmentOf),
      [`${PLACE}/tracks`]: (call) =>
        rowsBy(
          doingsAt(call),
          ({ track }) => track.record.track_id,
          (doing) => ({
            ...environmentOf(doing),
            track_id: doing.track.record.track_id,
            track: doing.track.record.description,
          }),
        ),
      [`${PLACE}/rounds`]: (call) => rowsBy(doingsAt(call), ({ round }) => round.round_id, roundOf),
      [`${PLACE}/rounds/:roundId`]: (call) => answersAt(call.instance, doingsAt(call, call.param('roundId'))),
      [`${PLACE}/rounds/:roundId/groups`]: groupRows,
      [`${PLACE}/rounds/:roundId/groups/:groupId/users`]: userRows,
    },
  },
};
