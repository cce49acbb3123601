/** Marks a custom report within its name. */
export const BETA = '[BETA]';
/** The category of most custom reports. */
export const CUSTOM_CATEGORY = 'Relatórios Personalizados';

interface Described {
  description: string;
  category?: string | null;
}

export const isBeta = ({ description }: Described) => description.includes(BETA);

/** Custom reports are allowed one by one; all others take the right to run reports. */
export const isCustomReport = (report: Described) =>
  isBeta(report) || !report.category || report.category === CUSTOM_CATEGORY;
