/*
 * Turns one person's history into sections, each a card with a count and a table described by rows
 * and columns. The same list of results passes through `merged` up to three times, grouped by
 * environment, track or module, while certificates and purchases are used as they came and
 * achievements are filtered. Except for certificates, the counts come from the service's summary
 * and not from the rows, so a card's number and the length of its table can differ. Nothing here
 * reads the store or changes its input.
 */
import { groupBy, sumBy } from 'es-toolkit';
import { readDate } from '~/core/time/dates';
import type { HistoryResult, UserHistory } from './historyRequests';

export interface HistorySection {
  id: string;
  icon: string;
  /** Translation keys for the section's card and for the title of its table. */
  card: string;
  title: string;
  count: number;
  /**
   * The type doesn't tie rows to `columns`, so the compiler won't notice when a field is renamed
   * in the rows but not in the keys of `columns`.
   */
  rows: object[];
  /** For each column, the field that it shows and the translation key of its heading. */
  columns: Record<string, string>;
}

/**
 * A missing date loses to a present one, two missing dates give null, and equal dates keep the
 * first.
 */
const laterOf = (one: string | null, other: string | null) =>
  one && (!other || readDate(one) >= readDate(other)) ? one : other;

/**
 * Merges results into one row for each environment, track or module, with the sum of the points and the
 * latest date.
 */
function merged(results: HistoryResult[], id: 'competitionId' | 'trackId' | 'roundId'): HistoryResult[] {
  // The prefix keeps the order, because JavaScript sorts numeric keys first.
  const groups = Object.values(groupBy(results, (row) => `id ${row[id]}`));
  // A group has at least one row, so `rows[0]!` and `reduce` without a start value can't fail.
  // Fields that aren't merged come from the first row: a merged track still carries the
  // `roundName` of one of its modules, which its columns leave out. For example, scores 10, null
  // and 5 become 15.
  return groups.map((rows) => ({
    ...rows[0]!,
    attemptScore: sumBy(rows, ({ attemptScore }) => attemptScore ?? 0),
    attemptLastUpdateDate: rows.map(({ attemptLastUpdateDate }) => attemptLastUpdateDate).reduce(laterOf),
  }));
}

/**
 * Spread last into the columns of the three result tables, so date and score follow the names.
 */
const REACHED = {
  attemptLastUpdateDate: 'vyx.admin.UserHistory.DateOfTheConclusion',
  attemptScore: 'vyx.admin.UserHistory.Score',
};

export function historySections(history: UserHistory): HistorySection[] {
  const results = history.results ?? [];
  const certificatesObtained = history.certificatesObtained ?? [];
  const purchasedItems = history.purchasedItems ?? [];
  // `countOf('TracksCompleted')` looks for the metric `TracksCompletedCount`. A missing summary, a
  // missing metric and a null count all give 0.
  const countOf = (name: string) =>
    history.summary?.find(({ metric }) => metric === `${name}Count`)?.count ?? 0;
  const sections: HistorySection[] = [
    {
      id: 'competitions',
      icon: 'globe',
      card: 'vyx.admin.UserHistory.CompletedEnvironment',
      title: 'vyx.admin.UserHistory.CompletedEnvironment',
      count: countOf('CompetitionsCompleted'),
      rows: merged(
        results.filter((row) => row.isCompetitionCompleted),
        'competitionId',
      ),
      columns: { competitionName: 'vyx.admin.UserHistory.Name', ...REACHED },
    },
    {
      id: 'tracks',
      icon: 'route',
      card: 'vyx.admin.UserHistory.CompletedTracks',
      title: 'vyx.admin.UserHistory.CompletedTracks',
      count: countOf('TracksCompleted'),
      rows: merged(
        results.filter((row) => row.isTrackCompleted),
        'trackId',
      ),
      columns: {
        competitionName: 'vyx.admin.UserHistory.EnvironmentName',
        trackName: 'vyx.admin.UserHistory.Name',
        ...REACHED,
      },
    },
    {
      id: 'rounds',
      icon: 'cube',
      card: 'vyx.admin.UserHistory.CompletedModules',
      title: 'vyx.admin.UserHistory.CompletedModules',
      count: countOf('RoundsCompleted'),
      rows: merged(results, 'roundId'),
      columns: {
        competitionName: 'vyx.admin.UserHistory.EnvironmentName',
        trackName: 'vyx.admin.UserHistory.TrackName',
        roundName: 'vyx.admin.UserHistory.Name',
        ...REACHED,
      },
    },
    {
      id: 'certificates',
      icon: 'certificate',
      card: 'vyx.admin.UserHistory.CertificatesObtained',
      title: 'vyx.admin.UserHistory.CertificatesIssued',
      count: certificatesObtained.length,
      rows: certificatesObtained,
      columns: {
        originName: 'vyx.admin.UserHistory.Name',
        certificateIssueDate: 'vyx.admin.UserHistory.DateOfTheConclusion',
      },
    },
    {
      id: 'achievements',
      icon: 'trophy',
      card: 'vyx.admin.UserHistory.AchievementsUnlocked',
      title: 'vyx.admin.UserHistory.AchievementsUnlocked',
      count: countOf('AchievementsUnlocked'),
      rows: history.achievements.filter(({ unblocked }) => unblocked),
      columns: { name: 'vyx.admin.UserHistory.Name', date: 'vyx.admin.UserHistory.AssignmentDate' },
    },
    {
      id: 'items',
      icon: 'store',
      card: 'vyx.admin.UserHistory.PurchasedItems',
      title: 'vyx.admin.UserHistory.PurchasedItemsFromTheProductStore',
      count: countOf('PurchasedItems'),
      rows: purchasedItems,
      columns: {
        itemLabel: 'vyx.admin.UserHistory.Name',
        purchaseDate: 'vyx.admin.UserHistory.DateAcquisition',
      },
    },
  ];
  // Either sign of content keeps a section: a count of 3 without rows stays, and so do rows whose
  // count is 0.
  return sections.filter(({ count, rows }) => count > 0 || rows.length > 0);
}
