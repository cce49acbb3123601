import { deviceStorage } from './storage';

type Records<T> = Record<string, T>;

/** Returns the stored records as JSON. */
const deviceRecordsText = (name: string) => deviceStorage.getItem(name) ?? '{}';

/** Reads records that are stored on the device under one name. */
export function readDeviceRecords<T>(name: string): Records<T> {
  try {
    return (JSON.parse(deviceRecordsText(name)) as Records<T> | null) ?? {};
  } catch {
    return {};
  }
}

/** Throws if the device has no room left. */
export function writeDeviceRecords<T>(name: string, records: Records<T>) {
  if (Object.keys(records).length) deviceStorage.keepItem(name, JSON.stringify(records));
  else deviceStorage.removeItem(name);
}
