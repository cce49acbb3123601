import { readFileSync } from 'node:fs';
import type { Plugin, Rolldown } from 'vite';

const source = new URL('./serviceWorker.js', import.meta.url);

/** Scripts and style sheets that a built file can't do without. */
const importsOf = (file: Rolldown.OutputChunk | Rolldown.OutputAsset) =>
  file.type === 'chunk' ? [...file.imports, ...(file.viteMetadata?.importedCss ?? [])] : [];

/** Adds the service worker, with the list of this build's hashed files and their imports. */
export function serviceWorkerPlugin(): Plugin {
  return {
    name: 'orvane-service-worker',
    apply: 'build',
    enforce: 'post',
    generateBundle(_, bundle) {
      const files = Object.values(bundle).filter(({ fileName }) => fileName.startsWith('assets/'));
      const names = files.map(({ fileName }) => fileName);
      const imports = files.map((file) => [
        file.fileName,
        importsOf(file).map((name) => names.indexOf(name)),
      ]);
      this.emitFile({
        type: 'asset',
        fileName: 'serviceWorker.js',
        source: readFileSync(source, 'utf8').replace(
          'self.__IMPORTS__',
          JSON.stringify(Object.fromEntries(imports)),
        ),
      });
    },
  };
}
