import type { SavedReportFilter } from '../../src/admin/reports/savedFilters';

/** A company's saved filters and columns for a report. */
export interface StoredReportFilter extends SavedReportFilter {
  export_data_id: number;
}
