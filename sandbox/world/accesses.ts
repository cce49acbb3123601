import { dayText } from '../kit/serviceDates';
import type { Instance } from './instance';

export type Device = 'computer' | 'mobile' | 'app';

/** How often a person came in on a day, with one kind of device. */
export interface Access {
  user_id: number;
  /** of the service's calendar: "2026-03-02" */
  day: string;
  device: Device;
  count: number;
}

/** What a sign-in says about its device, which may be anything. */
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
