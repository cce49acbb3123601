import { omit } from 'es-toolkit';
import { readDeviceRecords, writeDeviceRecords } from '../device/deviceRecords';
import { asList, isTrue, sameId } from '../legacy';
import type { AttemptIds } from './attemptRecords';
import type { RoundPayload } from './payload';

export type LocationIds = Required<AttemptIds>;

/** The newest state of an activity that this device knows, such as the position in a video. */
interface KeptLocation {
  ids: LocationIds;
  location: string;
  /** true until the service has received this state */
  isUnsent: boolean;
  /** hashes of `location` and of the activity's earlier states on this device, each followed by a blank */
  known: string;
  /** true once the activity is done */
  isOver?: boolean;
}

type Keeping = Pick<KeptLocation, 'isUnsent' | 'isOver'>;

const STORAGE_KEY = 'locations';

/**
 * Longest history of hashes for one activity, enough for three hours of a film. States whose hashes are
 * forgotten would seem to come from another device.
 */
const MOST_KNOWN = 16_000;
/**
 * Number of states that stay on the device although the service has them. A module that opens offline needs
 * them.
 */
const MOST_SENT = 20;

export const locationKey = ({ attemptId, activityId }: Pick<LocationIds, 'attemptId' | 'activityId'>) =>
  `${attemptId}_${activityId}`;

/** States for which the device had no room. They are lost when the page closes. */
const held = new Map<string, KeptLocation>();

const onDevice = () => readDeviceRecords<KeptLocation>(STORAGE_KEY);

const findKept = (ids: LocationIds): KeptLocation | undefined =>
  held.get(locationKey(ids)) ?? onDevice()[locationKey(ids)];

/**
 * Hashes a state. Services may escape quotes and other characters or undo that, so only letters and digits
 * count.
 */
export function markOf(location: string): string {
  const text = location.replace(/&#?\w+;|%[0-9a-f]{2}|\W/gi, '');
  let sum = 0;
  for (let index = 0; index < text.length; index += 1)
    sum = (Math.imul(sum, 31) + text.charCodeAt(index)) | 0;
  return `${(sum >>> 0).toString(36)} `;
}

/** Whether the state that the service has comes from another device: this device has never had it. */
export const isFromElsewhere = (ids: LocationIds, atService: string): boolean =>
  atService !== '' && !` ${findKept(ids)?.known}`.includes(` ${markOf(atService)}`);

export const newestLocation = (ids: LocationIds): string | undefined => findKept(ids)?.location;

/** The newest state of an activity, if the service has not received it yet. */
export function unsentLocation(ids: LocationIds): string | undefined {
  const kept = findKept(ids);
  return kept?.isUnsent ? kept.location : undefined;
}

/** The stored states of all other activities, without the oldest ones that the service already has. */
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

function forget(ids: LocationIds) {
  held.delete(locationKey(ids));
  writeDeviceRecords(STORAGE_KEY, omit(onDevice(), [locationKey(ids)]));
}

export function keepLocation(ids: LocationIds, location: string, { isUnsent, isOver }: Keeping) {
  const mark = markOf(location);
  const earlier = findKept(ids);
  const others = ` ${earlier?.known ?? ''}`.replace(` ${mark}`, ' ').slice(1);
  const known = `${others}${mark}`.slice(-MOST_KNOWN);
  keep({ ids, location, isUnsent, known, isOver: isOver || earlier?.isOver });
}

/**
 * Marks the states of activities that are done. Once an administrator has reopened such an activity, forgets
 * its state, because a course would give the old result again.
 */
export function followActivities({ ROOT }: RoundPayload) {
  const { attemptID = '', ACTIVITY } = ROOT?.ROUND ?? {};
  const kept = { ...onDevice(), ...Object.fromEntries(held) };
  for (const { activityId, isDone } of asList(ACTIVITY)) {
    const state = kept[locationKey({ attemptId: attemptID, activityId })];
    if (!state || isTrue(isDone) === Boolean(state.isOver)) continue;
    if (state.isOver) forget(state.ids);
    else keep({ ...state, isOver: true });
  }
}

/** The person's activities whose newest state the service has not received yet. */
export const listUnsentLocations = ({ customerId, userId }: Pick<LocationIds, 'customerId' | 'userId'>) =>
  [...held.values(), ...Object.values(onDevice())]
    .filter(({ isUnsent }) => isUnsent)
    .map(({ ids }) => ids)
    .filter((ids) => sameId(ids.customerId, customerId) && sameId(ids.userId, userId));
