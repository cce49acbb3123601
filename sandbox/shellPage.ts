import type { NativeShell } from '../src/core/nativeShell';

/**
 * Runs on the page, before the application, and alone: it may use nothing of this file. What the device would do, the
 * browser does, and the camera asks for a text.
 */
function installShell() {
  const files = () => caches.open('stand-in shell');
  const addressOf = (path: string, directory: string) =>
    `/device/${encodeURIComponent(`${directory}/${path}`)}`;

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
        const file = await (await files()).match(addressOf(path, directory));
        if (!file) throw new Error(`There is no ${path} on the device.`);
        return file.text();
      },
      write: async (path, directory, contents) =>
        (await files()).put(addressOf(path, directory), new Response(contents)),
      remove: async (path, directory) => {
        await (await files()).delete(addressOf(path, directory));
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

/** The application's own page with the shell put before it. Its files lie where they always do. */
export const shellPage = (page: string) =>
  page.replace('<head>', () => `<head><base href="/"><script>(${installShell})()</script>`);
