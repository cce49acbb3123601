import { deviceStorage, isDeviceStorage, subscribeToOtherTabs } from './storage';

type Records<T> = Record<string, T>;

/** Reads a JSON object that is stored on the device; an empty one if there is none. */
export function readDeviceRecords<T>(name: string): Records<T> {
  try {
    return (JSON.parse(deviceStorage.getItem(name) ?? '{}') as Records<T> | null) ?? {};
  } catch {
    return {};
  }
}

/** Throws if the device has no room left. */
export function writeDeviceRecords<T>(name: string, records: Records<T>) {
  if (Object.keys(records).length) deviceStorage.keepItem(name, JSON.stringify(records));
  else deviceStorage.removeItem(name);
}

/** For each kind of records, a test whether the page alone keeps some. */
const losses: (() => boolean)[] = [];
let isLossAccepted = false;

/** Whether closing the page would lose records, because the device can't keep them. */
export const wouldLoseRecords = () => !isLossAccepted && losses.some((isLoss) => isLoss());

/** Lets the page close without a question, until it keeps another record. */
export const acceptLoss = () => {
  isLossAccepted = true;
};

window.addEventListener('beforeunload', (event) => {
  if (wouldLoseRecords()) event.preventDefault();
});

/**
 * Records of one kind on the device, by key. The page keeps a record for which the device has no room. The
 * browser asks people before they close a page whose records would be lost.
 */
export function deviceRecords<T>(name: string) {
  const held = new Map<string, T>();
  const read = (): Records<T> => ({ ...readDeviceRecords<T>(name), ...Object.fromEntries(held) });
  losses.push(() => held.size > 0 || (!isDeviceStorage() && Object.keys(read()).length > 0));
  return {
    read,
    /** Writes a record behind all others. Returns false if the page alone keeps the record. */
    write(key: string, record: T): boolean {
      // The page stays open if a company's exit page is one of this application.
      isLossAccepted = false;
      const { [key]: _, ...others } = readDeviceRecords<T>(name);
      held.delete(key);
      try {
        writeDeviceRecords(name, { ...others, [key]: record });
      } catch (error) {
        console.error(error);
        held.set(key, record);
      }
      return isDeviceStorage() && !held.has(key);
    },
    remove(key: string) {
      held.delete(key);
      const { [key]: removed, ...others } = readDeviceRecords<T>(name);
      if (removed !== undefined) writeDeviceRecords(name, others);
    },
    /** Calls a listener whenever another tab has changed records. Returns a function that ends this. */
    onOtherTab: (listener: (change: StorageEvent) => void) =>
      subscribeToOtherTabs((change) => {
        if (change.key === name) listener(change);
      }),
  };
}
