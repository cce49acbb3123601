import type { UseFormReturn } from 'react-hook-form';
import { serviceTime } from '~/core/round/serviceTime';
import { endOfNewModule, readDate, serviceDateTime } from '~/core/time/dates';
import type { Around } from '../kit/form/elements';
import type { RoundValues } from './roundValues';

interface Period {
  start_date?: string | null;
  end_date?: string | null;
}

/** The dates of a module, with defaults: without dates, learners would find the module closed. */
export function periodOf(given: Period) {
  const start_date = given.start_date || serviceDateTime(Date.now());
  return { start_date, end_date: given.end_date || endOfNewModule(start_date) };
}

/** Moves the end of a new module with its start, unless people have typed another end. */
export function moveEnd(
  start: unknown,
  { getValues, setValue }: UseFormReturn<RoundValues>,
  { before }: Pick<Around, 'before'>,
) {
  if (getValues('round_id') || getValues('end_date') !== endOfNewModule(String(before ?? ''))) return;
  setValue('end_date', endOfNewModule(String(start ?? '')));
}

/** Translation key of the error if a module ends before it starts. */
export function endFault(given: Period): string | undefined {
  const { start_date, end_date } = periodOf(given);
  return readDate(end_date) <= readDate(start_date) ? 'vyx.admin.ExemptionList.dateWarning' : undefined;
}

/** The warning before a save that closes the module, because its new end has already passed. */
export function closingLoss(given: Period, stored: Period | undefined): string[] {
  const end = readDate(periodOf(given).end_date);
  const isChanged = readDate(stored?.end_date ?? '').getTime() !== end.getTime();
  return isChanged && end < serviceTime() ? ['vyx.admin.RoundForm.AlreadyOver'] : [];
}
