import { createStore, get, set } from 'idb-keyval';
import { fetchFileViaProxy } from './remoteFiles';

const lookDatabase = () => createStore('orvane-look', 'files');
/** Files are kept by their address without the query, which only makes browsers load the newest version. */
const keyOf = (address: string) => address.split('?')[0] ?? '';

export async function keepLook(address: string) {
  await set(keyOf(address), await fetchFileViaProxy(address), lookDatabase());
}

export async function findLook(address: string): Promise<string | undefined> {
  const file = await get<Blob>(keyOf(address), lookDatabase());
  return file && URL.createObjectURL(file);
}
