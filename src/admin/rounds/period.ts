import { endOfNewModule, readDate, serviceDateTime } from '~/core/time/dates';

interface Period {
  start_date?: string | null;
  end_date?: string | null;
}

/** The dates of a module, with defaults: without dates, learners would find the module closed. */
export function periodOf(given: Period) {
  const start_date = given.start_date || serviceDateTime(Date.now());
  return { start_date, end_date: given.end_date || endOfNewModule(start_date) };
}

/** Translation key of the error if a module ends before it starts. */
export function endFault(given: Period): string | undefined {
  const { start_date, end_date } = periodOf(given);
  return readDate(end_date) <= readDate(start_date) ? 'vyx.admin.ExemptionList.dateWarning' : undefined;
}
