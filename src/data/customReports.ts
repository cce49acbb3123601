/** Marks custom reports in their names. Screens show the names without this mark. */
export const BETA = '[BETA]';
export const CUSTOM_CATEGORY = 'Relatórios Personalizados';

interface Described {
  description: string;
  category?: string | null;
}

export const isBeta = ({ description }: Described) => description.includes(BETA);

/**
 * Administrators need a permission for each custom report; for all other reports, the right to run reports is
 * enough.
 */
export const isCustomReport = (report: Described) =>
  isBeta(report) || !report.category || report.category === CUSTOM_CATEGORY;
