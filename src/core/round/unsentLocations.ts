import { readDeviceRecords, writeDeviceRecords } from '../deviceRecords';
import { sameId } from '../legacy';
import type { AttemptIds } from './attemptRecords';

export type LocationIds = Required<AttemptIds>;

/** A saved state that the service does not have yet. */
interface UnsentLocation {
  ids: LocationIds;
  location: string;
}

const STORAGE_KEY = 'unsentLocations';

export const locationKey = ({ attemptId, activityId }: LocationIds) => `${attemptId}_${activityId}`;

/** States for which the device has no room; they last as long as the page. */
const held = new Map<string, UnsentLocation>();

const onDevice = () => readDeviceRecords<UnsentLocation>(STORAGE_KEY);

/** What was saved last of an activity, as long as the service does not have it. */
export const unsentLocation = (ids: LocationIds): string | undefined =>
  (held.get(locationKey(ids)) ?? onDevice()[locationKey(ids)])?.location;

export function forgetUnsentLocation(ids: LocationIds) {
  held.delete(locationKey(ids));
  const { [locationKey(ids)]: forgotten, ...others } = onDevice();
  if (forgotten) writeDeviceRecords(STORAGE_KEY, others);
}

export function keepUnsentLocation(ids: LocationIds, location: string) {
  const record = { ids, location };
  held.delete(locationKey(ids));
  try {
    writeDeviceRecords(STORAGE_KEY, { ...onDevice(), [locationKey(ids)]: record });
  } catch {
    held.set(locationKey(ids), record);
  }
}

/** The activities of this person whose newest state the service does not have. */
export const listUnsentLocations = ({ customerId, userId }: Pick<LocationIds, 'customerId' | 'userId'>) =>
  [...held.values(), ...Object.values(onDevice())]
    .map(({ ids }) => ids)
    .filter((ids) => sameId(ids.customerId, customerId) && sameId(ids.userId, userId));
