import type { Page } from 'playwright-core';

/** Reads the responses that the device keeps under an entity's name, as JSON. */
export const keptResponses = (page: Page, name: string) =>
  page.evaluate(
    (key) =>
      new Promise<string>((resolve) => {
        indexedDB.open('orvane-vyx').onsuccess = ({ target }) => {
          const { result } = target as IDBOpenDBRequest;
          const read = result.transaction('responses').objectStore('responses').get(key);
          read.onsuccess = () => resolve(JSON.stringify(read.result ?? {}));
        };
      }),
    name,
  );
