import { readFileSync } from 'node:fs';
import type { Plugin } from 'vite';

const source = new URL('./serviceWorker.js', import.meta.url);

/** Adds the service worker, with the list of this build's hashed files. */
export function serviceWorkerPlugin(): Plugin {
  return {
    name: 'orvane-service-worker',
    apply: 'build',
    enforce: 'post',
    generateBundle(_, bundle) {
      const files = JSON.stringify(Object.keys(bundle).filter((name) => name.startsWith('assets/')));
      this.emitFile({
        type: 'asset',
        fileName: 'serviceWorker.js',
        source: readFileSync(source, 'utf8').replace('self.__HASHED_FILES__', files),
      });
    },
  };
}
