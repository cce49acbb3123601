/*
 * Answers requests for rankings of people and of groups within an environment. Each handler first
 * turns the request into a `RankingQuestion`, which carries the instance, the asking person, the
 * time and the chosen modules, and then passes this question to every later step. `checkRanking`
 * runs before rows are computed, and because its result is ignored, it can stop a request only by
 * throwing. The two exported helpers let other pages build and filter the same kind of question.
 */
import type { Call, Family } from '../kit/family';
import { listOf } from '../kit/lists';
import { nothingFound } from '../kit/refusal';
import { dateText } from '../kit/serviceDates';
import {
  checkRanking,
  pageOfRanking,
  type RankingQuestion,
  rankGroups,
  rankPeople,
  scheduleOf,
  scoreFields,
  shownGroup,
  shownPerson,
  subgroupsOf,
} from '../world/environmentRanking';
import { findEnvironment } from '../world/standings';

/**
 * `filter(Boolean)` drops empty pieces: "3,,5" gives 3 and 5 as texts, and a missing parameter
 * gives an empty list instead of one empty id.
 */
const idsOf = (text: string | null) => (text ?? '').split(',').filter(Boolean);

/**
 * Reads a request for a ranking. `modules` is the parameter with the module ids, which has another name on
 * each page.
 */
export function rankingQuestion(
  { instance, person, clock, query }: Call,
  kind: RankingQuestion['kind'],
  competitionId: string,
  modules: string,
  customId = query.get('customGroupRankingId') ?? '0',
): RankingQuestion {
  const environment = findEnvironment(instance, competitionId);
  const custom = instance.custom_group_rankings.find(
    ({ custom_group_ranking_id, competition_id, status }) =>
      status &&
      String(custom_group_ranking_id) === customId &&
      competition_id === environment.record.competition_id,
  );
  // The default '0' means that no custom ranking is wanted, so it passes without a match. An id
  // such as '12' must belong to an active ranking of this environment.
  if (Number(customId) && !custom) throw nothingFound();
  return { kind, instance, environment, person, now: clock.now(), ids: idsOf(query.get(modules)), custom };
}

/** Filters a ranking by name or login, and returns the requested page. */
export function peopleAsked(
  question: RankingQuestion,
  { search, page, take }: Record<'search' | 'page' | 'take', string | null>,
  groupId?: number,
) {
  // An empty search keeps everybody, because each text includes the empty text.
  const typed = (search ?? '').trim().toLowerCase();
  // People are ranked before the search filters them, so the ranking itself is calculated from the
  // full set and not just from the matches.
  const rows = rankPeople(question, groupId).filter((row) => {
    const { name, login } = shownPerson(question, row);
    return name.toLowerCase().includes(typed) || login.toLowerCase().includes(typed);
  });
  // `Number(null)` is 0, so missing values fall back to page 1 with 10 rows. `all` holds the
  // matches of every page.
  return { all: rows, ...pageOfRanking(rows, question, Number(page) || 1, Number(take) || 10) };
}

const datesOf = ({ instance, now }: RankingQuestion) => {
  const { last, next } = scheduleOf(instance, now);
  return { last_update_date: dateText(last), next_update_date: dateText(next) };
};

function individualRanking(call: Call) {
  const question = rankingQuestion(call, 'user', call.param('competitionId'), 'rounds');
  checkRanking(question);
  const { query } = call;
  // The `skip` parameter is used as a page number, not as a count of rows: `skip=2` asks for the
  // second page.
  const { rows, hasMore } = peopleAsked(question, {
    search: query.get('userName'),
    page: query.get('skip'),
    take: query.get('take'),
  });
  return listOf(
    rows.map((row) => ({
      user_id: row.person.user_id,
      user_name: shownPerson(question, row).name,
      image: shownPerson(question, row).thumb,
      position: row.position,
      ...scoreFields(question, row.score),
      is_my_ranking: row.person === call.person,
      load_more_items: hasMore,
      ...datesOf(question),
    })),
  );
}

function customGroupRanking(call: Call) {
  const { instance, query, param } = call;
  // The id of the custom ranking is part of the path here, so it is passed explicitly in place of
  // the default from the query.
  const question = rankingQuestion(
    call,
    'group',
    param('competitionId'),
    'rounds',
    param('customGroupRankingId'),
  );
  checkRanking(question);
  const groupId = Number(query.get('groupId'));
  // Without `groupId` the number is 0, and the top level is shown: the groups listed in the custom
  // ranking. With an id, its subgroups are ranked instead. If the path names ranking 0, `custom`
  // is undefined and the top level is empty.
  const groups = groupId
    ? subgroupsOf(instance, groupId)
    : instance.groups.filter((group) =>
        question.custom?.group_ids.some(({ group_id }) => group_id === group.group_id),
      );
  return listOf(
    rankGroups(question, groups).map((row) => ({
      group_id: row.group.group_id,
      group_name: shownGroup(question, row),
      last_level: row.isLast,
      enable_click: true,
      current_level: Number(query.get('level')) + 1,
      position: row.position,
      ...scoreFields(question, row.score),
      is_my_ranking: row.people.some(({ person }) => person === call.person),
      color: row.group.color,
      color2: row.group.color2,
      ...datesOf(question),
    })),
  );
}

export const rankings: Family = {
  people: {
    'GET /api/:customerId/ranking/competition/:competitionId': individualRanking,
    'GET /api/:customerId/customGroupRankings/:customGroupRankingId/ranking/competitions/:competitionId':
      customGroupRanking,
  },
};
