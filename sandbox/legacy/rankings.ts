/*
 * Answers two GET requests with legacy documents: one ranks the groups directly below a chosen
 * group, the other ranks people. Both first run the same function, which resolves the person and
 * the environment and checks access, so no ranking is sent before that check has passed. Scores of
 * groups and people then go through one mapper, so both replies use the same field names. The list
 * of people also passes its rounds through the track list's builder and folds the flags it returns
 * into one status word.
 */
import { peopleAsked, rankingQuestion } from '../api/rankings';
import type { Call, Family } from '../kit/family';
import { legacyDocument } from '../kit/legacyDocument';
import { dateText } from '../kit/serviceDates';
import { everyAttemptAt } from '../world/attempts';
import {
  checkRanking,
  countedRounds,
  type RankedGroup,
  type RankingQuestion,
  rankGroups,
  scheduleOf,
  scoreFields,
  shownGroup,
  shownPerson,
  subgroupsOf,
} from '../world/environmentRanking';
import type { Group } from '../world/groups';
import type { Instance } from '../world/instance';
import { ownRecord, type Person } from '../world/people';
import { scoringIn } from '../world/results';
import { exemptionOf, type Round } from '../world/rounds';
import { isEnabled } from '../world/settings';
import { trackRound } from './trackRounds';

/** Returns a group with all groups above it, starting at the top level. */
function pathTo({ groups }: Instance, groupId: number | null): Group[] {
  // An id that matches no group ends the recursion with an empty path, and a top-level group ends
  // it the same way through its null parent. With group 7 below group 3, and 3 at the top, the
  // result is [3, 7]. Parent links must not form a loop, or the recursion would not end.
  const group = groups.find(({ group_id }) => group_id === groupId);
  return group ? [...pathTo({ groups } as Instance, group.parent_group_id), group] : [];
}

/**
 * Id of the only top-level group, if there is just one. This group stands for the company and doesn't
 * compete.
 */
function topOf(instance: Instance): number | null {
  // With several top-level groups, or with none, the result is null. getRanking then ranks the
  // top-level groups themselves instead of the children of one group.
  const roots = subgroupsOf(instance, null);
  return roots.length === 1 ? roots[0]!.group_id : null;
}

/**
 * `typed` must already be in lower case, because only the group's own texts are lowered here. An
 * empty text is contained in every string, so a request without a search keeps all rows. A match
 * on one person's name or login keeps the whole group.
 */
const holds = ({ group, people }: RankedGroup, typed: string) =>
  [group.name, ...people.flatMap(({ person }) => [person.name, person.login])].some((text) =>
    text.toLowerCase().includes(typed),
  );

/** Reads which ranking a request asks for, and refuses people who may not see that ranking. */
function questionOf(call: Call): RankingQuestion {
  // The record found for `userId` takes the place of any `person` in the call, so the question is
  // asked on behalf of that record. The result of checkRanking is not used: a refusal has to
  // arrive as an exception, which is why the question is returned only after the check.
  const { query } = call;
  const person = ownRecord(call, query.get('userId'));
  const environmentId = query.get('competitionId') ?? '';
  const question = rankingQuestion({ ...call, person }, 'group', environmentId, 'roundIds');
  checkRanking(question);
  return question;
}

/**
 * A `groupId` that is absent, zero or not a number is falsy after Number(), so the top group is
 * used. If that is the single root, the path has one entry and the rows get level 1. With several
 * roots the path is empty and the level is 0. The search filter runs after rankGroups, so a group
 * in position 5 still shows 5 when it is the only match.
 */
function getRanking(call: Call) {
  const { instance, query } = call;
  const question = questionOf(call);
  const { person } = question;
  const shown = Number(query.get('groupId')) || topOf(instance);
  const path = pathTo(instance, shown);
  const typed = (query.get('search') ?? '').trim().toLowerCase();
  const rows = rankGroups(question, subgroupsOf(instance, shown)).filter((row) => holds(row, typed));
  const showsAll = question.environment.record.group_ranking_display_rule === 'total';
  const { last, next } = scheduleOf(instance, question.now);
  return legacyDocument({
    GROUPS: {
      GROUP: rows.map((row) => {
        const { group, position, score, isLast, people } = row;
        // People are compared as objects, not by id. The ranking must hold the same record as the
        // question, since a copy would turn off `myRanking` and, unless the display rule is
        // 'total', the click as well.
        const isOwn = people.some((one) => one.person === person);
        return {
          groupId: group.group_id,
          name: shownGroup(question, row),
          level: path.length,
          lastLevel: isLast,
          enableClick: showsAll || isOwn,
          position,
          ...scoreOf(question, score),
          myRanking: isOwn,
          color: group.color,
          color2: group.color2,
        };
      }),
    },
    BREADCRUMBS: {
      GROUP: path.map(({ group_id, name }, level) => ({ groupId: group_id, name, level, lastLevel: false })),
    },
    LASTSCOREUPDATE: {
      lastScoreUpdate: dateText(last),
      last_update_date: dateText(last),
      next_update_date: dateText(next),
    },
  });
}

/**
 * The fields read from an entry that trackRound builds. That entry has a general type and is cast
 * without a check, so renaming a field there compiles but leaves it undefined here.
 */
interface ShownRound {
  status: string;
  approved: string;
  waiting?: boolean;
  isStudentLate?: boolean;
  completionDate?: string;
  stars?: number;
}

/** Combines the flags of a module into the single status that rankings use. */
function stateOf({ status, approved, waiting, isStudentLate }: ShownRound): string {
  // The order of the tests decides. 'null' is the text that the track list sends for an exempted
  // round, and other unfinished states pass through unchanged. Among finished rounds, waiting wins
  // over late: a late round that still waits gives 'waiting_correction', and without the wait it
  // gives 'fora_prazo' or 'fora_prazo_aprovado'.
  if (status === 'null') return 'dispensa';
  if (status !== 'done') return status;
  if (waiting) return 'waiting_correction';
  // The flag is text, 'true' or '0'. Both are truthy, so it has to be compared and not just
  // tested.
  const isApproved = approved === 'true';
  if (isStudentLate) return isApproved ? 'fora_prazo_aprovado' : 'fora_prazo';
  return isApproved ? 'done' : 'failed';
}

function roundElement(question: RankingQuestion, { user_id: userId }: Person, round: Round) {
  // `userId` is the listed person, not the one who asks. Status and stars are built for the
  // present time, while scoringIn receives the time of the last scheduled update, the one
  // getRanking sends as `lastScoreUpdate`.
  const { instance, environment, now } = question;
  const shown = trackRound({ instance, userId, now }, round) as unknown as ShownRound;
  const pointsAt = scoringIn(instance, environment, scheduleOf(instance, now).last);
  return {
    roundId: round.round_id,
    name: round.name,
    status: stateOf(shown),
    answerdate: shown.completionDate,
    stars: shown.stars,
    roundscorebonus: pointsAt(round, userId, everyAttemptAt(instance, round, userId)),
  };
}

function scoreOf(question: RankingQuestion, points: number) {
  const { score, max_score, percentage_score, show_score_as_percentage } = scoreFields(question, points);
  return {
    score,
    maxScore: max_score,
    percentageScore: percentage_score,
    showScoreAsPercentage: show_score_as_percentage,
  };
}

function getRankingList(call: Call) {
  const { instance, query } = call;
  const question = questionOf(call);
  const { person } = question;
  // An absent `groupId` becomes 0 here, without the fallback to the top group that getRanking has.
  // `qtdusers` counts `all`, while the reply lists just `rows`, so the two numbers can differ.
  const { all, rows, hasMore } = peopleAsked(
    question,
    { search: query.get('usuarioNome'), page: query.get('pageNumber'), take: query.get('pageSize') },
    Number(query.get('groupId')),
  );
  const { settings } = question.environment;
  // When this setting is on, rounds from which a listed person is exempted are left out of that
  // person's list. Two people in one reply can therefore have lists of different lengths.
  const showsOwnOnly = isEnabled(settings, 'show_user_only_rounds_in_group_ranking_list');
  const { ROOT } = legacyDocument({
    users: {
      qtdusers: all.length,
      user: rows.map((row) => ({
        userid: row.person.user_id,
        name: shownPerson(question, row).name,
        image: shownPerson(question, row).thumb,
        position: row.position,
        ...scoreOf(question, row.score),
        myRanking: row.person === person,
        round: countedRounds(question)
          .filter((round) => !showsOwnOnly || !exemptionOf(instance, round, row.person.user_id))
          .map((round) => roundElement(question, row.person, round)),
      })),
    },
    config: { loadMoreItems: hasMore },
  });
  // Clients expect a lower-case root element in this response only.
  return { root: ROOT };
}

export const groupRankings: Family = {
  people: { 'GET /ws/getRanking.aspx': getRanking, 'GET /ws/getRankingList.aspx': getRankingList },
};
