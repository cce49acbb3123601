import 'fake-indexeddb/auto';
import type { EventEmitter } from 'node:events';
import * as streams from 'node:stream/web';
import { cleanup, configure, getConfig } from '@testing-library/react';
import { afterAll, afterEach, vi } from 'vitest';

const PATIENCE = Number(process.env.TEST_PATIENCE);
const { getElementError } = getConfig();
configure({
  asyncUtilTimeout: PATIENCE,
  // Adds the page's markup to an error only when a wait has finally failed, because writing it at each try is
  // slow.
  getElementError(message, container) {
    const { _disableExpensiveErrorDiagnostics: isTry } = getConfig() as {
      _disableExpensiveErrorDiagnostics?: boolean;
    };
    if (!isTry) return getElementError(message, container);
    return Object.assign(new Error(message ?? ''), { name: 'TestingLibraryElementError' });
  },
});
const { waitFor } = vi;
vi.waitFor = (check, options = PATIENCE) => waitFor(check, options);

// Test files that share a window start at the address and with the storage of a first visit.
globalThis.window?.history.replaceState(null, '', '/');
globalThis.window?.localStorage.clear();
globalThis.window?.sessionStorage.clear();

// jsdom has no streams and no list of the page's requests.
for (const [name, value] of Object.entries(streams))
  if (!(name in globalThis)) Object.assign(globalThis, { [name]: value });
globalThis.performance.getEntriesByType ??= () => [];

// jsdom has no observers for sizes and visibility.
class IdleObserver {
  observe() {}
  unobserve() {}
  disconnect() {}
}
globalThis.ResizeObserver ??= IdleObserver;
globalThis.IntersectionObserver ??= IdleObserver as unknown as typeof IntersectionObserver;

// jsdom has no media queries. This one knows those for the window's width, such as "(max-width: 48em)".
if (globalThis.window)
  window.matchMedia ??= (media) => {
    const [, width] = media.match(/\(max-width: ([\d.]+)em\)/) ?? [];
    return { media, matches: window.innerWidth <= Number(width) * 16 } as MediaQueryList;
  };

// Browsers treat `.visually-hidden` texts as blocks, because they are absolutely positioned. jsdom needs this
// style to separate these texts from other words in accessible names.
globalThis.document?.head.insertAdjacentHTML(
  'beforeend',
  '<style>.visually-hidden { display: block }</style>',
);

// jsdom hides elements with `popover`, but can't show them.
Object.assign(globalThis.HTMLElement?.prototype ?? {}, {
  showPopover(this: HTMLElement) {
    this.style.display = 'block';
  },
  hidePopover(this: HTMLElement) {
    this.style.display = '';
  },
});

// Hides jsdom's messages about failed requests, which many tests cause on purpose.
const { jsdom } = globalThis as { jsdom?: { virtualConsole: EventEmitter } };
jsdom?.virtualConsole
  .removeAllListeners('jsdomError')
  .on('jsdomError', (error: { type?: string }) => error.type === 'XMLHttpRequest' || console.error(error));

afterEach(cleanup);

// Waits for files that a page still loads, because their code would fail in a closed window.
afterAll(() => vi.dynamicImportSettled());
