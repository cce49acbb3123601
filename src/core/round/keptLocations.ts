import { readDeviceRecords, writeDeviceRecords } from '../deviceRecords';
import { sameId } from '../legacy';
import type { AttemptIds } from './attemptRecords';

export type LocationIds = Required<AttemptIds>;

/** The newest state of an activity that this device knows of. */
interface KeptLocation {
  ids: LocationIds;
  location: string;
  /** it has yet to be sent */
  isUnsent: boolean;
  /** marks of this state and of those that led to it, with a blank behind each */
  known: string;
}

const STORAGE_KEY = 'locations';

/**
 * Letters of marks, enough for three hours of a film. A module that stays open holds the state from which it began, and
 * without a network it comes with that of its last visit.
 */
const MOST_KNOWN = 16_000;
/** A state that the service has is of use until its module is loaded again. */
const MOST_SENT = 20;

export const locationKey = ({ attemptId, activityId }: LocationIds) => `${attemptId}_${activityId}`;

/** States for which the device has no room; they last as long as the page. */
const held = new Map<string, KeptLocation>();

const onDevice = () => readDeviceRecords<KeptLocation>(STORAGE_KEY);

const findKept = (ids: LocationIds): KeptLocation | undefined =>
  held.get(locationKey(ids)) ?? onDevice()[locationKey(ids)];

/** Tells one state from another, in a few letters. Services may escape quotes and the like on the way, or undo that. */
function markOf(location: string): string {
  const text = location.replace(/&#?\w+;|%[0-9a-f]{2}|\W/gi, '');
  let sum = 0;
  for (let index = 0; index < text.length; index += 1)
    sum = (Math.imul(sum, 31) + text.charCodeAt(index)) | 0;
  return `${(sum >>> 0).toString(36)} `;
}

/** Whether the service holds a state that this device does not know: it was made elsewhere, and later. */
export const isFromElsewhere = (ids: LocationIds, atService: string): boolean =>
  atService !== '' && !` ${findKept(ids)?.known}`.includes(` ${markOf(atService)}`);

export const newestLocation = (ids: LocationIds): string | undefined => findKept(ids)?.location;

/** What was saved last of an activity, until it has been sent. */
export function unsentLocation(ids: LocationIds): string | undefined {
  const kept = findKept(ids);
  return kept?.isUnsent ? kept.location : undefined;
}

/** The others on the device, without those that were sent longest ago. */
function othersThan(key: string): Record<string, KeptLocation> {
  const others = Object.entries(onDevice()).filter(([other]) => other !== key);
  const sent = others.filter(([, { isUnsent }]) => !isUnsent);
  const outdated = new Set(sent.slice(0, -MOST_SENT));
  return Object.fromEntries(others.filter((entry) => !outdated.has(entry)));
}

function keep(kept: KeptLocation) {
  const key = locationKey(kept.ids);
  held.delete(key);
  try {
    writeDeviceRecords(STORAGE_KEY, { ...othersThan(key), [key]: kept });
  } catch {
    held.set(key, kept);
  }
}

/** Keeps the newest state of an activity. */
export function keepLocation(ids: LocationIds, location: string, { isUnsent }: { isUnsent: boolean }) {
  const mark = markOf(location);
  const earlier = findKept(ids)?.known ?? '';
  const others = ` ${earlier}`.replace(` ${mark}`, ' ').slice(1);
  keep({ ids, location, isUnsent, known: `${others}${mark}`.slice(-MOST_KNOWN) });
}

/** The activities of this person whose newest state has yet to be sent. */
export const listUnsentLocations = ({ customerId, userId }: Pick<LocationIds, 'customerId' | 'userId'>) =>
  [...held.values(), ...Object.values(onDevice())]
    .filter(({ isUnsent }) => isUnsent)
    .map(({ ids }) => ids)
    .filter((ids) => sameId(ids.customerId, customerId) && sameId(ids.userId, userId));
