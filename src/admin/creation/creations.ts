import { readDeviceRecords, writeDeviceRecords } from '~/core/device/deviceRecords';
import { isDeviceStorage, subscribeToOtherTabs } from '~/core/device/storage';
import { changeSignal } from '~/core/store/changeSignal';
import type { ProposedTrack } from './assistant';
import type { Made } from './creationStep';

/** The progress of an environment that is being created. */
export interface Creation {
  made: Made;
  /** tracks to create, as chosen when the creation was last started or continued */
  tracks: ProposedTrack[];
  /** time of the last finished step, in epoch milliseconds */
  since?: number;
  /** result of the last attempt; missing while it runs, or if people have left the page */
  end?: 'done' | 'failed';
}

/**
 * Start of the storage keys for progress. Each new environment has a key of its own, so that browser tabs
 * don't overwrite each other's progress.
 */
const KEPT = 'creation ';
const NOTHING: Creation = { made: {}, tracks: [] };

interface Person {
  customerId: string;
  userId: string | number;
}

export const creationKey = ({ customerId, userId }: Person, id: string) => `${customerId} ${userId} ${id}`;

/** Progress by key, kept in memory as well as in the device's storage, which can be full. */
const known = new Map<string, Creation>();
const running = new Set<string>();
const { subscribe, tell } = changeSignal();
export const subscribeToCreations = subscribe;

/** When another tab continues or finishes creating an environment, read the progress again. */
subscribeToOtherTabs(({ key, newValue }) => {
  if (!key?.startsWith(KEPT)) return;
  const creation = key.slice(KEPT.length);
  // Another tab has removed the progress, but this tab is still creating the environment.
  if (newValue === null && running.has(creation)) return;
  known.delete(creation);
  tell();
});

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

/**
 * After two minutes without a finished step, people can continue to create the environment: the page that was
 * doing so was probably closed.
 */
const LONGEST_STEP_MS = 2 * 60 * 1000;

/**
 * Whether people can continue to create an environment: the last attempt has failed, or its page was closed.
 */
export function isLeftHalfway(key: string) {
  const { end, since = Date.now() } = readCreation(key);
  if (end) return end === 'failed';
  return !isCreating(key) && Date.now() - since > LONGEST_STEP_MS;
}

/** Waits until no other tab is creating the same environment, then runs `create`. */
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

/**
 * Creates an environment. Does nothing if this page is creating it already: people may have closed and
 * reopened the screen meanwhile.
 */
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
