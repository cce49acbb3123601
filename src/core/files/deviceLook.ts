import { createStore, get, set } from 'idb-keyval';
import { fetchFileViaProxy } from './remoteFiles';

const lookDatabase = () => createStore('orvane-look', 'files');
/**
 * Removes the query, which changes with every update of a file. Without it, the stored copy is found offline
 * in any case.
 */
const keyOf = (address: string) => address.split('?')[0] ?? '';

export async function keepLook(address: string) {
  await set(keyOf(address), await fetchFileViaProxy(address), lookDatabase());
}

export async function findLook(address: string): Promise<string | undefined> {
  const file = await get<Blob>(keyOf(address), lookDatabase());
  return file && URL.createObjectURL(file);
}
