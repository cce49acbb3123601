/*
 * Puts simulated device functions into a page, using features of the browser. `shellPage` writes
 * the source text of `installShell` into the head, where it runs at once and sets
 * `window.orvaneShell`. Files are kept as responses in one cache, each under the address that
 * `addressOf` makes from its directory and path. Reading, writing, appending and sharing meet in
 * that cache, and a service worker is registered for the paths listed in `scopes`.
 */
import type { NativeShell } from '../src/core/device/nativeShell';

/**
 * Simulates the functions that the mobile app gives to its pages. The page gets a copy of this function's
 * source text, so it can't use anything else in this file.
 */
function installShell() {
  /**
   * Pages that request files of the device: this page, pages stored on the device, and the PDF viewer with
   * its worker.
   */
  const scopes = ['/_sandbox/shell', '/device/', '/components/pdfViewer/', '/assets/', '/node_modules/'];
  // Registration starts right away and nothing here blocks on it. Only `shell.files.addressOf`
  // waits for it, before it gives out an address.
  const worker = Promise.all(
    scopes.map(async (scope) => {
      const { installing, waiting } = await navigator.serviceWorker.register('/_sandbox/deviceWorker.js', {
        scope,
      });
      const starting = installing ?? waiting;
      if (!starting) return;
      await new Promise<void>((resolve) => {
        starting.addEventListener('statechange', () => starting.state === 'activated' && resolve());
      });
    }),
  );

  const device = () => caches.open('stand-in shell');
  // `encodeURI` leaves `?` and `#` as they are, and either would end the path, so they are encoded
  // afterwards: `a#1.pdf` in `docs` becomes `/device/docs/a%231.pdf`.
  const addressOf = (path: string, directory: string) =>
    `/device/${encodeURI(`${directory}/${path}`).replace(/[?#]/g, encodeURIComponent)}`;

  async function find(path: string, directory: string): Promise<Blob> {
    const file = await (await device()).match(addressOf(path, directory));
    if (!file) throw new Error(`There is no ${path} on the device.`);
    return file.blob();
  }
  // `fetch` decodes the base64 text of a data address into bytes.
  const bytesOf = async (contents: string) =>
    (await fetch(`data:application/octet-stream;base64,${contents}`)).blob();
  const keep = async (path: string, directory: string, parts: Blob[]) =>
    (await device()).put(addressOf(path, directory), new Response(new Blob(parts)));

  const shell: NativeShell = {
    hideStatusBar: () => undefined,
    openInAppBrowser: async (address, name) => window.open(address, name, 'popup,width=390,height=800'),
    push: {
      checkPermission: async () => 'granted',
      requestPermission: async () => 'granted',
      register: async () => undefined,
      addListener: () => undefined,
    },
    async scan({ prompt }) {
      const text = window.prompt(prompt);
      return { text: text ?? '', cancelled: text === null };
    },
    files: {
      async read(path, directory) {
        const reader = new FileReader();
        reader.readAsDataURL(await find(path, directory));
        await new Promise((resolve) => reader.addEventListener('load', resolve));
        // The result is a data address, and the bare base64 text follows its comma.
        return String(reader.result).split(',')[1] ?? '';
      },
      write: async (path, directory, contents) => keep(path, directory, [await bytesOf(contents)]),
      // A cached response can't be extended, so the old and new bytes are joined and stored again.
      // Without an old file, `find` throws.
      append: async (path, directory, contents) =>
        keep(path, directory, [await find(path, directory), await bytesOf(contents)]),
      remove: async (path, directory) => {
        await (await device()).delete(addressOf(path, directory));
      },
      async removeFolder(path, directory) {
        const kept = await device();
        // The keys of the cache have absolute addresses, so the prefix needs the origin. Its
        // closing slash spares `docs2` when `docs` is removed.
        const folder = new URL(`${addressOf(path, directory)}/`, window.location.origin).href;
        for (const { url } of await kept.keys()) if (url.startsWith(folder)) await kept.delete(url);
      },
      async addressOf(path, directory) {
        await Promise.all([find(path, directory), worker]);
        return new URL(addressOf(path, directory), window.location.origin).href;
      },
    },
    async share(title, path, directory) {
      const link = document.createElement('a');
      link.href = `data:application/octet-stream;base64,${await shell.files.read(path, directory)}`;
      link.download = path || title;
      link.click();
    },
  };
  window.orvaneShell = shell;
}

/** The application's page with the simulated device. `base` keeps the paths of its files valid. */
export const shellPage = (page: string) =>
  page.replace('<head>', () => `<head><base href="/"><script>(${installShell})()</script>`);
