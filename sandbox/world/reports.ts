import { isCustomReport } from '../../src/data/customReports';
import type { ReportFilterFlag } from '../../src/data/reportFilters';
import type { Instance } from './instance';
import type { Person } from './people';
import { profilesOf } from './rights';

/** An entry of the report catalogue. */
export interface Report {
  id: number;
  guid_report: string;
  description: string;
  info: string;
  category: string | null;
  /** with commas between them */
  tag_name: string;
  filters: Partial<Record<ReportFilterFlag, boolean>>;
  /** names of the filters without which it does not run, with semicolons between them */
  mandatory_filters: string;
  /** of a help page about it */
  url_article?: string;
}

/** The whole catalogue; `permission` marks the reports that a person may run. */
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
