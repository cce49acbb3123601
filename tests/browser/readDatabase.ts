import type { Page } from 'playwright-core';

/** Reads what the device keeps in one of the application's databases, by key. */
export const readDatabase = (page: Page, name: string) =>
  page.evaluate(async (wanted) => {
    // Opening a missing database would create it without its store.
    const databases = await indexedDB.databases();
    if (!databases.some((database) => database.name === wanted)) return {};
    const answerTo = <Result>(request: IDBRequest<Result>) =>
      new Promise<Result>((resolve, reject) => {
        request.onsuccess = () => resolve(request.result);
        request.onerror = () => reject(request.error);
      });
    const database = await answerTo(indexedDB.open(wanted));
    const [storeName = ''] = database.objectStoreNames;
    const store = database.transaction(storeName).objectStore(storeName);
    const [keys, values] = await Promise.all([answerTo(store.getAllKeys()), answerTo(store.getAll())]);
    database.close();
    return Object.fromEntries(keys.map((key, place) => [String(key), JSON.stringify(values[place])]));
  }, name);
