import { defineLoad } from '~/core/loads/defineLoad';
import { isBeta } from '~/data/customReports';
import { REPORT_FILTER_FLAGS, type ReportFilterFlag, type ReportFilterName } from '~/data/reportFilters';

/** A report that administrators can be allowed to run. */
export interface Report {
  guidReport: string;
  /** its name, with a mark in the custom ones that are new */
  description: string;
  category?: string | null;
}

/** The same as the catalogue tells of it. */
export interface ReportCatalogueEntry extends Report {
  id: number;
  /** what it is about */
  info: string;
  /** with commas between them */
  tagName?: string;
  filters?: Partial<Record<ReportFilterFlag, boolean>>;
  /** names of the filters that it wants, with semicolons between them */
  mandatoryFilters?: string;
  /** whether the asking administrator may run it */
  permission?: boolean;
  /** of a help page about it */
  urlArticle?: string;
  /** ids of the reports that they have run last, in one of the entries */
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

/** Says within the text about a report that the catalogue lists it, though it is not new. */
const LISTED = 'Relatório Personalizado';

/** A report's name as people read it. */
export const reportName = ({ description }: Pick<Report, 'description'>) =>
  description.replace('[BETA]', '').trim();

/** The reports that the catalogue shows; older ones can be opened by their saved filters alone. */
export const listedReports = (entries: ReportCatalogueEntry[]): ReportCatalogueEntry[] =>
  entries
    .filter((entry) => isBeta(entry) || entry.info?.includes(LISTED))
    .map((entry) => ({ ...entry, description: reportName(entry) }));

const MOST_RECENT = 3;

/** Those of the last three runs that are still listed. */
export function recentReports(entries: ReportCatalogueEntry[]): ReportCatalogueEntry[] {
  const listed = listedReports(entries);
  const recents = entries.find((entry) => entry.recents)?.recents ?? [];
  return recents.slice(0, MOST_RECENT).flatMap((id) => listed.find((entry) => entry.id === id) ?? []);
}

/** The report of an address, by its id or by its GUID, if the administrator may run it. */
export const findReport = (
  entries: ReportCatalogueEntry[],
  { reportId, guidReport }: { reportId: string | null; guidReport: string | null },
) =>
  entries.find(
    (entry) =>
      entry.permission === true && (String(entry.id) === reportId || entry.guidReport === guidReport),
  );

/** What a report can be filtered by. */
export const filtersOf = ({ filters = {} }: Pick<ReportCatalogueEntry, 'filters'>): ReportFilterName[] => [
  ...new Set(
    Object.entries(REPORT_FILTER_FLAGS)
      .filter(([flag]) => filters[flag as ReportFilterFlag] === true)
      .map(([, name]) => name),
  ),
];
