import { deviceStorage } from './storage';

type Records<T> = Record<string, T>;

/** What the device holds under a name, as text: another text whenever the records are others. */
export const deviceRecordsText = (name: string) => deviceStorage.getItem(name) ?? '{}';

/** Records by key that wait on the device, under one name of its storage. */
export function readDeviceRecords<T>(name: string): Records<T> {
  try {
    return (JSON.parse(deviceRecordsText(name)) as Records<T> | null) ?? {};
  } catch {
    return {};
  }
}

/** Throws where the device has no room left. */
export function writeDeviceRecords<T>(name: string, records: Records<T>) {
  if (Object.keys(records).length) deviceStorage.keepItem(name, JSON.stringify(records));
  else deviceStorage.removeItem(name);
}
