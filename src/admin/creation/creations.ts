import { readDeviceRecords, writeDeviceRecords } from '~/core/device/deviceRecords';
import { isDeviceStorage } from '~/core/device/storage';
import type { ProposedTrack } from './assistant';
import type { Made } from './creationStep';

/** How far an environment is that is being created. */
export interface Creation {
  made: Made;
  /** what is to be in it, as of the last try */
  tracks: ProposedTrack[];
  /** when something was last made, in epoch milliseconds */
  since?: number;
  /** how the last try went; none while it runs, or where the page was left meanwhile */
  end?: 'done' | 'failed';
}

/** A place of its own for each on the device: tabs that create at the same time would overwrite each other's. */
const KEPT = 'creation ';
const NOTHING: Creation = { made: {}, tracks: [] };

interface Person {
  customerId: string;
  userId: string | number;
}

export const creationKey = ({ customerId, userId }: Person, id: string) => `${customerId} ${userId} ${id}`;

/** The page knows also what the device has no room for. */
const known = new Map<string, Creation>();
const running = new Set<string>();
const listeners = new Set<() => void>();

function tell() {
  for (const listener of listeners) listener();
}

/** Another tab has gone on with one, or has finished it. */
window.addEventListener('storage', ({ key, newValue }) => {
  if (!key?.startsWith(KEPT)) return;
  const creation = key.slice(KEPT.length);
  // What is under way here still needs what another tab has begun anew without.
  if (newValue === null && running.has(creation)) return;
  known.delete(creation);
  tell();
});

export function subscribeToCreations(listener: () => void) {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}

export function readCreation(key: string): Creation {
  const creation = known.get(key) ?? { ...NOTHING, ...readDeviceRecords(KEPT + key) };
  known.set(key, creation);
  return creation;
}

function write(key: string, creation: Partial<Creation>) {
  try {
    writeDeviceRecords(KEPT + key, creation);
  } catch (error) {
    console.warn(error);
  }
  tell();
}

export function changeCreation(key: string, change: Partial<Creation>) {
  const creation = { ...readCreation(key), ...change, since: Date.now() };
  known.set(key, creation);
  write(key, creation);
}

export function forgetCreation(key: string) {
  known.delete(key);
  write(key, {});
}

export const isCreating = (key: string) => running.has(key);

/** The longest time of a usual step. After that, going on waits for the tab that is still at it. */
const LONGEST_STEP_MS = 2 * 60 * 1000;

/** Whether a creation can be resumed: it has stopped, or its page was closed meanwhile. */
export function isLeftHalfway(key: string) {
  const { end, since = Date.now() } = readCreation(key);
  if (end) return end === 'failed';
  return !isCreating(key) && Date.now() - since > LONGEST_STEP_MS;
}

/** Lets the other tabs of the browser finish what they are at first, and goes on from there. */
async function inTurnOfTabs(key: string, create: () => Promise<void>) {
  if (!navigator.locks || !isDeviceStorage()) return create();
  const name = KEPT + key;
  const isFree = await navigator.locks.request(name, { ifAvailable: true }, async (lock) => {
    if (lock) await create();
    return lock !== null;
  });
  if (isFree) return;
  await navigator.locks.request(name, () => {
    known.delete(key);
    return create();
  });
}

/** Runs one creation at a time: a screen may have been left and opened again meanwhile. */
export async function createAlone(key: string, create: () => Promise<void>) {
  if (running.has(key)) return;
  running.add(key);
  tell();
  try {
    await inTurnOfTabs(key, create);
  } finally {
    running.delete(key);
    tell();
  }
}
