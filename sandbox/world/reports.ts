import { isCustomReport } from '../../src/data/customReports';
import type { ReportFilterFlag } from '../../src/data/reportFilters';
import type { Instance } from './instance';
import type { Person } from './people';
import { profilesOf } from './rights';

export interface Report {
  id: number;
  guid_report: string;
  description: string;
  info: string;
  category: string | null;
  /** Tags, separated by commas. */
  tag_name: string;
  filters: Partial<Record<ReportFilterFlag, boolean>>;
  /** Names of the required filters, separated by semicolons. */
  mandatory_filters: string;
  /** Address of a help page. */
  url_article?: string;
}

/** Returns all reports, each with a field `permission` that tells whether the person may run the report. */
export function reportsFor(instance: Instance, person: Person) {
  const held = profilesOf(instance, person)
    .flatMap(({ permissions }) => permissions)
    .filter(({ permission_id }) => permission_id === 'ReportManagement');
  const chosen = new Set(held.flatMap(({ children }) => children ?? []));
  return instance.reports.map((report) => ({
    ...report,
    permission: held.length > 0 && (!isCustomReport(report) || chosen.has(report.guid_report)),
  }));
}
