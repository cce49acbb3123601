import type { SavedReportFilter } from '../../src/admin/reports/savedFilters';

/** The filters and columns of a report that somebody has saved for the company. */
export interface StoredReportFilter extends SavedReportFilter {
  export_data_id: number;
}
