import 'fake-indexeddb/auto';
import type { EventEmitter } from 'node:events';
import { cleanup, configure } from '@testing-library/react';
import { afterEach, vi } from 'vitest';

// Screens load when they are first opened, which takes longer where much runs at once.
const PATIENCE = 10_000;
configure({ asyncUtilTimeout: PATIENCE });
const { waitFor } = vi;
vi.waitFor = (check, options = PATIENCE) => waitFor(check, options);

// Nothing has a size in these tests.
class IdleObserver {
  observe() {}
  unobserve() {}
  disconnect() {}
}
globalThis.ResizeObserver ??= IdleObserver;
globalThis.IntersectionObserver ??= IdleObserver as unknown as typeof IntersectionObserver;

// Many tests want a request without an answer. The page is told of it; jsdom writes it out besides.
const { jsdom } = globalThis as { jsdom?: { virtualConsole: EventEmitter } };
jsdom?.virtualConsole
  .removeAllListeners('jsdomError')
  .on('jsdomError', (error: { type?: string }) => error.type === 'XMLHttpRequest' || console.error(error));

afterEach(cleanup);
