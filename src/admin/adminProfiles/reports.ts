import { defineLoad } from '~/core/loads/defineLoad';

/** A report that administrators can be allowed to run. */
export interface Report {
  guidReport: string;
  /** its name, with a mark in the custom ones that are new */
  description: string;
  category?: string | null;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    reportsLegacy: ListBody<Report>;
  }
}

export const loadReports = defineLoad({
  entity: 'reportsLegacy',
  request: (customerId: string) => ({ url: `/${customerId}/reports/legacy` }),
});
