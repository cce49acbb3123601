import { createStore, get, set } from 'idb-keyval';
import { fetchFileViaProxy } from './remoteFiles';

const lookDatabase = () => createStore('orvane-look', 'files');
/**
 * The name under which a logo or style sheet is stored: its address without the query. The query changes with
 * every update, but the stored file must still be found offline.
 */
const keyOf = (address: string) => address.split('?')[0] ?? '';

export async function keepLook(address: string) {
  await set(keyOf(address), await fetchFileViaProxy(address), lookDatabase());
}

export async function findLook(address: string): Promise<string | undefined> {
  const file = await get<Blob>(keyOf(address), lookDatabase());
  return file && URL.createObjectURL(file);
}
