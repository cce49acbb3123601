import { asList, isTrue, type OneOrMany, sameId } from '~/core/legacy';
import { toTitleCase } from '~/core/texts/texts';

type Id = string | number;

/** A module in a person's row. */
export interface RankedRound {
  roundId: Id;
  name: string;
  status: string;
  /** Date of completion, as the service writes it. */
  answerdate?: string;
  stars?: Id;
  roundscorebonus?: Id;
}

/** A row as the services send it. Field names differ between services, and flags and numbers may be texts. */
export interface ServiceRow {
  groupId?: Id;
  userId?: Id;
  userid?: Id;
  name?: string;
  groupName?: string;
  userName?: string;
  image?: string;
  /** Colours of a group's badge and its symbol, as six hexadecimal digits. */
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

/** A group or a person in a ranking. */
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
  /** Share of the possible points, shown instead of the score if `isPercentage` is set. */
  percentage: number;
  isPercentage: boolean;
  /** Whether this is the learner's own row, or that of their group. */
  isOwn: boolean;
  /** The group contains people, but no further groups. */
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
    // Gives people's names uniform capitals. Groups keep the names that the company has chosen.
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

/**
 * If only the best are shown, the service sends a learner with a lower place as the last row. Moves that row
 * to the top.
 */
export function withOwnFirst(rows: RankingRow[], best = Number.POSITIVE_INFINITY): RankingRow[] {
  const last = rows.at(-1);
  return last?.userId && last.isOwn && last.position > best ? [last, ...rows.slice(0, -1)] : rows;
}

/** Length of a person's bar: the share of the possible points. */
export const barOfPerson = ({ isPercentage, percentage, score, maxScore }: RankingRow) =>
  isPercentage ? Math.round(percentage) : share(score, maxScore || 1);

/** Length of a bar in a ranking of groups or of a group's people, relative to the first place. */
export function barBeside(first: RankingRow | undefined, { score }: RankingRow): number {
  if (!first) return 0;
  return share(score, first.isPercentage ? first.maxScore : first.score);
}
