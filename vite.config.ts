import { fileURLToPath } from 'node:url';
import react from '@vitejs/plugin-react';
import { defineConfig } from 'vite';
import { hoverPlugin } from './build/hoverPlugin.ts';
import { iconsPlugin } from './build/iconsPlugin.ts';
import { loadMessagesPlugin } from './build/loadMessagesPlugin.ts';
import { manifestPlugin } from './build/manifestPlugin.ts';
import { partOf } from './build/parts.ts';
import { pdfDecodersPlugin } from './build/pdfDecodersPlugin.ts';
import { referrerPlugin } from './build/referrerPlugin.ts';
import { serviceWorkerPlugin } from './build/serviceWorkerPlugin.ts';
import { sitePagesPlugin } from './build/sitePages.ts';
import { sandboxPlugin } from './sandbox/vitePlugin.ts';

const isForAdministrators = (id: string) => /\/src\/(data\/labels\/)?admin\//.test(id);

export default defineConfig({
  base: './',
  plugins: [
    react(),
    sandboxPlugin(),
    hoverPlugin(),
    iconsPlugin(),
    referrerPlugin(),
    loadMessagesPlugin(),
    serviceWorkerPlugin(),
    sitePagesPlugin(),
    pdfDecodersPlugin(),
    manifestPlugin(),
  ],
  resolve: { alias: { '~': fileURLToPath(new URL('./src', import.meta.url)) } },
  // Lists all entries, so that the page doesn't reload whenever a screen uses another library.
  optimizeDeps: { entries: ['index.html', 'pages/*.{ts,tsx}', 'pages/pdf/*.ts', 'catalogue/sections/*.tsx'] },
  server: { port: 4600, strictPort: false },
  preview: { port: 4600, strictPort: false },
  build: {
    // The README names these browsers, too.
    target: ['chrome111', 'edge111', 'firefox121', 'safari16.4'],
    assetsInlineLimit: 2048,
    // Leaves out the polyfill for `modulepreload`. Older browsers load pages more slowly without it, but
    // newer browsers save a request.
    modulePreload: { polyfill: false },
    manifest: true,
    // Only the PDF viewer exceeds the default limit, and only its own page loads it.
    chunkSizeWarningLimit: 700,
    // The inputs are the application and pages whose addresses other systems know.
    rolldownOptions: {
      output: {
        // The service worker finds a file's new version by its name. With this prefix, it never takes a file
        // for administrators in place of a learner's file with the same name.
        chunkFileNames: ({ moduleIds }) =>
          `assets/${moduleIds.every(isForAdministrators) ? 'admin-' : ''}[name]-[hash].js`,
        codeSplitting: {
          groups: [{ name: partOf, debugName: 'parts' }],
          includeDependenciesRecursively: false,
        },
      },
      input: [
        'index.html',
        'authenticate/googleSignIn/index.html',
        'authenticate/microsoftSignIn/index.html',
        'externalOAuths/teamsMiddleware/index.html',
        'components/pdfViewer/viewer.html',
        'certificates/CertificatePrint.html',
        'customer/zelmor/top50.html',
        'customer/tolvar/custom_auth/index.html',
        'customer/dravik/custom_auth/index.html',
      ],
    },
  },
});
