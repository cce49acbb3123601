/*
 * Checks which files are downloaded and which open in a new tab while the page runs on a company's
 * own host. Each case starts with a fresh page address and configuration, and spies on `fetch` and
 * `window.open` show which way the file took.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type AppConfig, setAppConfig } from '~/core/config';
import { openFile } from './openFile';

const { jsdom } = globalThis as unknown as { jsdom: { reconfigure(settings: { url: string }): void } };

beforeEach(() => {
  jsdom.reconfigure({ url: 'https://learn.company.example/' });
  setAppConfig({
    application: { BASE_API_URL: 'https://api.product.example' },
    s3: { BASE_BUCKET_URL: 'https://store.example/files' },
    productDomain: 'product.example',
  } as AppConfig);
});
afterEach(() => jsdom.reconfigure({ url: 'http://localhost:3000/' }));

test.each([
  ['https://files.product.example/a.docx', 'downloads'],
  ['https://store.example/files/a.docx', 'downloads'],
  ['https://other.example/a.docx', 'opens'],
])('on a company’s own host, the file %s %s', async (address, way) => {
  const opened = vi.spyOn(window, 'open').mockReset().mockReturnValue(null);
  // Only the attempt to download matters here, so the request fails at once and the rejection is
  // swallowed below.
  const asked = vi.spyOn(globalThis, 'fetch').mockReset().mockRejectedValue(new Error('offline'));
  await openFile(address)?.catch(() => {});
  expect([asked.mock.calls.length > 0, opened.mock.calls.length > 0]).toEqual(
    way === 'downloads' ? [true, false] : [false, true],
  );
});
