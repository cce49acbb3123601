import { cpSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import type { Plugin } from 'vite';

const source = fileURLToPath(new URL('../node_modules/pdfjs-dist/wasm', import.meta.url));

/** Puts what decodes the pictures of scanned documents beside the PDF viewer, which fetches it by name. */
export const pdfDecodersPlugin = (): Plugin => ({
  name: 'orvane-pdf-decoders',
  apply: 'build',
  writeBundle: ({ dir = 'dist' }) =>
    cpSync(source, join(dir, 'components/pdfViewer/decoders'), { recursive: true }),
});
