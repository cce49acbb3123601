import { minutesToMilliseconds } from 'date-fns';
import { meanBy, round as roundTo, sumBy } from 'es-toolkit';
import type { CustomRankingRecord } from '../../src/admin/customRankings/customRankings';
import { refuse } from '../kit/refusal';
import { type Environment, memberOf } from './environments';
import { branchOf, type Group, isInGroups } from './groups';
import type { Instance } from './instance';
import { accountOf, findPerson, type Person } from './people';
import { isEstablished, tiebreakerIn } from './rankingRules';
import { ownRounds, resultsIn } from './results';
import type { Round } from './rounds';
import { isEnabled } from './settings';

export interface RankingScope {
  kind: keyof typeof KINDS;
  instance: Instance;
  environment: Environment;
  now: Date;
  /** Ids of the modules and tracks whose points count in the ranking. If empty, all modules count. */
  ids: string[];
  custom?: CustomRankingRecord;
}

export interface RankingQuestion extends RankingScope {
  /** the person who asks for the ranking */
  person: Person;
}

interface Place {
  position: number;
  score: number;
}

interface RankedPerson extends Place {
  person: Person;
}

export interface RankedGroup extends Place {
  group: Group;
  people: RankedPerson[];
  /** Whether none of the groups below this one has people in the ranking. */
  isLast: boolean;
}

const KINDS = {
  group: ['enable_group_ranking', 'enable_ranking_only_to_manager'],
  user: ['enable_user_ranking', 'enable_user_ranking_only_to_manager'],
} as const;

export function checkRanking({ kind, environment, person, custom }: RankingQuestion) {
  const member = memberOf(environment, person);
  const [forAll, forManagers] = KINDS[kind];
  const isOpen =
    custom !== undefined ||
    isEnabled(environment.settings, forAll) ||
    (isEnabled(environment.settings, forManagers) && member?.competition_profile === 'gestor');
  if (!member || !isOpen) throw refuse(403, 'Você não tem permissão para ver este ranking.');
}

/**
 * When the rankings were last calculated, and when they will be next. Both are `now`, unless the company has
 * them calculated every few minutes.
 */
export function scheduleOf({ token_information }: Instance, now: Date): { last: Date; next: Date } {
  const { ranking_view_type_id, update_ranking_internal_in_minutes: minutes } = token_information;
  if (ranking_view_type_id !== 'cache' || !minutes) return { last: now, next: now };
  const pause = minutesToMilliseconds(minutes);
  const last = Math.floor(now.getTime() / pause) * pause;
  return { last: new Date(last), next: new Date(last + pause) };
}

/** Modules that `ids` name directly or by their track; all modules if `ids` is empty. */
const namedBy = (rounds: Round[], ids: string[]) =>
  ids.length
    ? rounds.filter(({ round_id, track_id }) => [round_id, track_id].some((id) => ids.includes(String(id))))
    : rounds;

const SCORE_TYPES = { group: 'group', user: 'individual' };

/** Modules that count in an environment's rankings of people or of groups. */
export const rankedRounds = (environment: Environment, kind: RankingScope['kind'] = 'user'): Round[] =>
  ownRounds(environment).filter(({ display_score_ranking_type: type }) =>
    [undefined, '', 'all', SCORE_TYPES[kind]].includes(type),
  );

/** Modules that count by the custom ranking's rules and that the request asks for. */
export function countedRounds({ kind, environment, ids, custom }: RankingScope): Round[] {
  const own = [
    ...(custom?.track_ids.map(({ track_id }) => track_id) ?? []),
    ...(custom?.round_ids.map(({ round_id }) => round_id) ?? []),
  ];
  return namedBy(namedBy(rankedRounds(environment, kind), own.map(String)), ids);
}

/**
 * Sorts rows by score, highest first, and equal scores by `tiebreaker`, lowest first. Rows that are equal in
 * both share a position.
 */
export function ranked<Row extends { score: number }>(
  rows: Row[],
  tiebreaker: (row: Row) => number = () => 0,
): (Row & Place)[] {
  const compare = (one: Row, other: Row) => other.score - one.score || tiebreaker(one) - tiebreaker(other);
  const ordered = rows.toSorted(compare);
  let position = 1;
  return ordered.map((row, index) => {
    const above = ordered[index - 1];
    if (above && compare(above, row)) position = index + 1;
    return { ...row, position };
  });
}

const activeGroups = ({ groups }: Instance) => groups.filter(({ status }) => status);

/** Active groups directly below a group, or at the top. */
export const subgroupsOf = (instance: Instance, groupId: number | null): Group[] =>
  activeGroups(instance).filter(({ parent_group_id }) => parent_group_id === groupId);

/**
 * Learners who compete in an environment. Inactive people are left out, but a ranking of groups counts them
 * if the environment's settings say so.
 */
export const competitorsIn = (
  instance: Instance,
  { members, settings }: Environment,
  kind: RankingScope['kind'] = 'user',
): Person[] => {
  const countsInactive =
    kind === 'group' && isEnabled(settings, 'consider_inactive_users_score_in_ranking_group');
  return members
    .filter(({ competition_profile }) => competition_profile === 'jogador')
    .map((member) => findPerson(instance, member.user_id))
    .filter((person) => (person.status || countsInactive) && !accountOf(instance, person).in_bin);
};

/** Learners of the environment by their points. */
export function rankPeople(question: RankingScope, groupId?: number): RankedPerson[] {
  const { instance, environment, now, custom } = question;
  const modules = countedRounds(question);
  const until = scheduleOf(instance, now).last;
  const results = resultsIn(instance, environment, { modules, until });
  const tiebreaker = tiebreakerIn(instance, environment, modules, until);
  const wanted = custom?.group_ids.length
    ? custom.group_ids.flatMap(({ group_id }) => branchOf(activeGroups(instance), group_id))
    : undefined;
  const branch = groupId === undefined ? undefined : branchOf(activeGroups(instance), groupId);
  const people = competitorsIn(instance, environment, question.kind)
    .filter((person) => !wanted || isInGroups(person, wanted))
    .filter((person) => !branch || isInGroups(person, branch))
    .filter(isEstablished(question));
  const rows = people.map((person) => ({ person, score: results.get(person.user_id)?.score ?? 0 }));
  return ranked(rows, ({ person }) => tiebreaker(person));
}

/** Groups by the average score of their people. Groups without people are left out. */
export function rankGroups(question: RankingQuestion, groups: Group[]): RankedGroup[] {
  const { instance } = question;
  const everybody = rankPeople(question);
  const peopleOf = ({ group_id }: Group) => {
    const branch = branchOf(activeGroups(instance), group_id);
    return everybody.filter(({ person }) => isInGroups(person, branch));
  };
  const rows = groups.map((group) => {
    const people = peopleOf(group);
    const isLast = !subgroupsOf(instance, group.group_id).some((below) => peopleOf(below).length > 0);
    return { group, people, isLast, score: roundTo(meanBy(people, ({ score }) => score) || 0, 2) };
  });
  return ranked(rows.filter(({ people }) => people.length > 0));
}

const HIDDEN_PERSON = { name: 'Participante', login: '', thumb: '' };

/** `rule` is -1 to hide all names, -2 to show all, or the score from which names are shown. */
const isNamed = (isOn: boolean, rule: number, score: number) => isOn && rule !== -1 && score >= rule;

/**
 * Whether an environment shows people's names in its rankings of this kind. `ranking_id` 1 means all kinds.
 */
const showsNames = ({ kind, environment }: RankingQuestion) =>
  [1, kind === 'user' ? 2 : 3].includes(Number(environment.record.ranking_id ?? 1));

/** A person as others see them: rankings may hide the names of people below a score. */
export function shownPerson(question: RankingQuestion, { person, score }: RankedPerson) {
  const { custom, environment } = question;
  if (person === question.person) return person;
  const isOn = custom ? custom.hide_name_of_participants_in_ranking : showsNames(question);
  const { show_name_in_ranking_above_score: rule } = custom ?? environment.record;
  return isNamed(isOn, rule, score) ? person : HIDDEN_PERSON;
}

/** A group's name as others see it. People always see the names of their own groups. */
export function shownGroup(
  { custom, environment, person: asking }: RankingQuestion,
  { group, people, score }: RankedGroup,
) {
  if (people.some(({ person }) => person === asking)) return group.name;
  const { show_group_name_in_ranking_above_score: rule } = custom ?? environment.record;
  return isNamed(custom?.hide_group_name_in_ranking ?? true, rule, score) ? group.name : 'Grupo';
}

export function scoreFields(question: RankingQuestion, score: number) {
  const max_score = mostIn(question);
  return {
    score,
    max_score,
    percentage_score: max_score ? (100 * score) / max_score : 0,
    show_score_as_percentage: question.custom?.show_score_as_percentage ?? false,
  };
}

/** Highest score that the counted modules allow. */
const mostIn = (question: RankingQuestion) => sumBy(countedRounds(question), ({ points }) => points);

interface Part<Row> {
  rows: Row[];
  hasMore: boolean;
}

/**
 * Returns a page of a ranking. If the ranking shows only the best, the person who asks for it is added at the
 * end.
 */
export function pageOfRanking(
  rows: RankedPerson[],
  { environment, person, custom }: RankingQuestion,
  page: number,
  take: number,
): Part<RankedPerson> {
  const { record } = environment;
  const kind = record.visualization_of_ranking_participants_type_id;
  const own = rows.findIndex((row) => row.person === person);
  const best = kind === 'top_users_on_ranking' ? record.display_top_users_on_ranking : null;
  const top = custom?.display_top_users_on_ranking ?? best;
  if (top) {
    const isBelow = own >= top;
    return { rows: [...rows.slice(0, top), ...(isBelow ? rows.slice(own, own + 1) : [])], hasMore: false };
  }
  const near = Number(record.number_of_participantes_displayed_below_and_above_current_user);
  if (kind === 'specified_number_of_participants_above_and_below_the_current_user' && near && own >= 0) {
    return { rows: rows.slice(Math.max(0, own - near), own + near + 1), hasMore: false };
  }
  return { rows: rows.slice((page - 1) * take, page * take), hasMore: page * take < rows.length };
}
