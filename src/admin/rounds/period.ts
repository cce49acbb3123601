import { endOfThisYear, readDate, serviceDateTime } from '~/core/time/dates';

interface Period {
  start_date?: string | null;
  end_date?: string | null;
}

/** From when to when a module can be played: learners would find one without these dates closed. */
export function periodOf(given: Period) {
  const start_date = given.start_date || serviceDateTime(Date.now());
  return { start_date, end_date: given.end_date || endOfThisYear(start_date) };
}

/** Key of what is wrong with an end that lies before the start. */
export function endFault(given: Period): string | undefined {
  const { start_date, end_date } = periodOf(given);
  return readDate(end_date) <= readDate(start_date) ? 'vyx.admin.ExemptionList.dateWarning' : undefined;
}
