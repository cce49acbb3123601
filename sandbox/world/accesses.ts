import { dayText } from '../kit/serviceDates';
import type { Instance } from './instance';

export type Device = 'computer' | 'mobile' | 'app';

/** Number of a person's sign-ins on a day with a kind of device. */
export interface Access {
  user_id: number;
  /** Date in the service's time zone, such as "2026-03-02". */
  day: string;
  device: Device;
  count: number;
}

/** Clients may send any text as their device; unknown ones count as computers. */
export const deviceOf = (device: string): Device =>
  device === 'mobile' || device === 'app' ? device : 'computer';

export function noteAccess({ accesses }: Instance, user_id: number, device: Device, now: Date) {
  const day = dayText(now);
  const same = accesses.findLast(
    (access) => access.user_id === user_id && access.day === day && access.device === device,
  );
  if (same) same.count += 1;
  else accesses.push({ user_id, day, device, count: 1 });
}
