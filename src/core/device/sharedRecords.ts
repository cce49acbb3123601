import { createStore, get, update } from 'idb-keyval';
import { readDeviceRecords, writeDeviceRecords } from './deviceRecords';
import { isDeviceStorage } from './storage';

type Records<T> = Record<string, T>;

let database: ReturnType<typeof createStore> | undefined;
const sharedDatabase = () => (database ??= createStore('orvane-shared', 'records'));

/**
 * Reads data that several tabs of the browser change. The data are in a database, because changes to
 * `localStorage` reach other tabs late.
 */
export async function readSharedRecords<T>(name: string): Promise<Records<T>> {
  if (!isDeviceStorage()) return readDeviceRecords(name);
  try {
    return (await get<Records<T>>(name, sharedDatabase())) ?? {};
  } catch (error) {
    console.warn(error);
    return {};
  }
}

/** Does nothing if the browser refuses a database or has no room left. */
export async function changeSharedRecords<T>(name: string, change: (records: Records<T>) => Records<T>) {
  try {
    if (isDeviceStorage())
      await update<Records<T>>(name, (records = {}) => change(records), sharedDatabase());
    else writeDeviceRecords(name, change(readDeviceRecords(name)));
  } catch (error) {
    console.warn(error);
  }
}
