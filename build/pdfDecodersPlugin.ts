import { cpSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import type { Plugin } from 'vite';

const source = fileURLToPath(new URL('../node_modules/pdfjs-dist/wasm', import.meta.url));

/** Copies the image decoders for scanned documents next to the PDF viewer, which loads them by name. */
export const pdfDecodersPlugin = (): Plugin => ({
  name: 'orvane-pdf-decoders',
  apply: 'build',
  writeBundle: ({ dir = 'dist' }) =>
    cpSync(source, join(dir, 'components/pdfViewer/decoders'), { recursive: true }),
});
