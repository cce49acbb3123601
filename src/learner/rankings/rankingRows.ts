import { asList, isTrue, type OneOrMany, sameId } from '~/core/legacy';
import { toTitleCase } from '~/core/texts/texts';

type Id = string | number;

/** A module in a person's row. */
export interface RankedRound {
  roundId: Id;
  name: string;
  status: string;
  /** the day on which it was finished, as the service writes it */
  answerdate?: string;
  stars?: Id;
  roundscorebonus?: Id;
}

/** A row as the services send it: each in its own way, with flags and numbers as texts or as themselves. */
export interface ServiceRow {
  groupId?: Id;
  userId?: Id;
  userid?: Id;
  name?: string;
  groupName?: string;
  userName?: string;
  image?: string;
  /** of a group's badge and of what is on it, six digits each */
  color?: string;
  color2?: string;
  position?: Id;
  score?: Id;
  maxScore?: Id;
  percentageScore?: Id;
  showScoreAsPercentage?: boolean | string;
  myRanking?: boolean | string;
  isMyRanking?: boolean | string;
  lastLevel?: boolean | string;
  enableClick?: boolean | string;
  level?: Id;
  currentLevel?: Id;
  round?: OneOrMany<RankedRound>;
}

/** A place in a ranking, of a group or of a person. */
export interface RankingRow {
  groupId?: string;
  userId?: string;
  name: string;
  image?: string;
  color?: string;
  color2?: string;
  position: number;
  score: number;
  maxScore: number;
  /** of what can be had; shown in place of the score where the company wants that */
  percentage: number;
  isPercentage: boolean;
  /** the learner's own, or that of their group */
  isOwn: boolean;
  /** a group with nothing but people in it */
  isLast: boolean;
  canOpen: boolean;
  level: number;
  rounds: RankedRound[];
}

const share = (score: number, most: number) => (most > 0 ? Math.round((score / most) * 100) : 0);

const textOf = (id: Id | undefined) => (id === undefined ? undefined : String(id));

export function readRow(row: ServiceRow, ownId?: Id): RankingRow {
  const userId = textOf(row.userId ?? row.userid);
  const name = row.name ?? row.groupName ?? row.userName ?? '';
  const position = Number(row.position) || 0;
  const score = Number(row.score) || 0;
  const maxScore = Number(row.maxScore) || 0;
  const isMarked = isTrue(row.myRanking) || isTrue(row.isMyRanking) || sameId(userId, ownId);
  return {
    groupId: textOf(row.groupId),
    userId,
    // People write their names in all kinds of ways; groups are named by the company.
    name: userId ? toTitleCase(name) : name,
    image: row.image,
    color: row.color,
    color2: row.color2,
    position,
    score,
    maxScore,
    percentage: Number(row.percentageScore ?? share(score, maxScore)) || 0,
    isPercentage: isTrue(row.showScoreAsPercentage),
    isOwn: isMarked && position > 0,
    isLast: isTrue(row.lastLevel),
    canOpen: isTrue(row.enableClick),
    level: Number(row.level ?? row.currentLevel) || 0,
    rounds: asList(row.round).filter(Boolean),
  };
}

/** Where the best alone are shown, learners who are not among them come last; they look for themselves first. */
export function withOwnFirst(rows: RankingRow[], best = Number.POSITIVE_INFINITY): RankingRow[] {
  const last = rows.at(-1);
  return last?.userId && last.isOwn && last.position > best ? [last, ...rows.slice(0, -1)] : rows;
}

/** The length of a person's bar: their share of the points that can be earned. */
export const barOfPerson = ({ isPercentage, percentage, score, maxScore }: RankingRow) =>
  isPercentage ? Math.round(percentage) : share(score, maxScore || 1);

/** Groups and their people are measured by the first one. */
export function barBeside(first: RankingRow | undefined, { score }: RankingRow): number {
  if (!first) return 0;
  return share(score, first.isPercentage ? first.maxScore : first.score);
}
