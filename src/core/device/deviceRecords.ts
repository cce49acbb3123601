import { deviceStorage } from './storage';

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
