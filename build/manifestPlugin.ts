import { mkdir, rename, rmdir } from 'node:fs/promises';
import { join } from 'node:path';
import type { Plugin } from 'vite';

/**
 * Moves the list of built files out of the site, because only the size check and the browser tests read it.
 */
export const manifestPlugin = (): Plugin => ({
  name: 'orvane-manifest',
  apply: 'build',
  async writeBundle({ dir = 'dist' }) {
    await mkdir('.build', { recursive: true });
    await rename(join(dir, '.vite/manifest.json'), '.build/manifest.json');
    await rmdir(join(dir, '.vite'));
  },
});
