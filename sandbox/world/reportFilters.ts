import type { SavedReportFilter } from '../../src/admin/reports/savedFilters';

/** Filters and columns of a report, saved for the company. */
export interface StoredReportFilter extends SavedReportFilter {
  export_data_id: number;
}
