import { defineLoad } from '~/core/requests/defineLoad';
import { isBeta } from '~/data/customReports';
import { REPORT_FILTER_FLAGS, type ReportFilterFlag, type ReportFilterName } from '~/data/reportFilters';

/** A report that administrators can be allowed to run. */
export interface Report {
  guidReport: string;
  /** name of the report; names of new custom reports contain "[BETA]" */
  description: string;
  category?: string | null;
}

/** A report as the catalogue describes it. */
export interface ReportCatalogueEntry extends Report {
  id: number;
  /** description of the report */
  info: string;
  /** tags, separated by commas */
  tagName?: string;
  filters?: Partial<Record<ReportFilterFlag, boolean>> | null;
  /** names of the mandatory filters, separated by semicolons */
  mandatoryFilters?: string;
  /** whether the signed-in administrator may run the report */
  permission?: boolean;
  /** address of a help page */
  urlArticle?: string;
  /**
   * ids of the reports that the administrator ran last; the service sends them in only one entry of the
   * catalogue
   */
  recents?: number[];
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    reportsLegacy: ListBody<ReportCatalogueEntry>;
  }
}

export const loadReportsLegacy = defineLoad({
  entity: 'reportsLegacy',
  request: (customerId: string) => ({ url: `/${customerId}/reports/legacy` }),
});

/** Older reports are listed only if their description (`info`) contains this text. */
const LISTED = 'Relatório Personalizado';

/** Removes "[BETA]", the mark of new reports, from a report's name. */
export const reportName = ({ description }: Pick<Report, 'description'>) =>
  description.replace('[BETA]', '').trim();

/** The reports that the catalogue shows. All others can only be opened with a saved filter. */
export const listedReports = (entries: ReportCatalogueEntry[]): ReportCatalogueEntry[] =>
  entries
    .filter((entry) => isBeta(entry) || entry.info?.includes(LISTED))
    .map((entry) => ({ ...entry, description: reportName(entry) }));

const MOST_RECENT = 3;

/** The last three reports that were run, except those no longer listed. */
export function recentReports(entries: ReportCatalogueEntry[]): ReportCatalogueEntry[] {
  const listed = listedReports(entries);
  const recents = entries.find((entry) => entry.recents)?.recents ?? [];
  return recents.slice(0, MOST_RECENT).flatMap((id) => listed.find((entry) => entry.id === id) ?? []);
}

/** Finds a report by its id or GUID, if the administrator may run it. */
export const findReport = (
  entries: ReportCatalogueEntry[],
  { reportId, guidReport }: { reportId: string | null; guidReport: string | null },
) =>
  entries.find(
    (entry) =>
      entry.permission === true &&
      (String(entry.id) === reportId || (guidReport !== null && entry.guidReport === guidReport)),
  );

export const filtersOf = ({ filters }: Pick<ReportCatalogueEntry, 'filters'>): ReportFilterName[] => [
  ...new Set(
    Object.entries(REPORT_FILTER_FLAGS)
      .filter(([flag]) => filters?.[flag as ReportFilterFlag] === true)
      .map(([, name]) => name),
  ),
];
