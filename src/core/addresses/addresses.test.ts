/*
 * Checks which addresses `openUrl` opens and by which means, how `withScheme` completes an
 * address, and how parameters are read from one. A spy replaces `window.open`, so no real window
 * appears and the tests can look at its calls.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { NativeShell } from '../device/nativeShell';
import { encodeJsonParam, getQuerystringByKey, openUrl, parseJsonParam, withScheme } from './addresses';

const opened = {} as Window;
const open = vi.spyOn(window, 'open');

// The reset drops the recorded calls and also the return value, which must therefore be set again.
beforeEach(() => open.mockReset().mockReturnValue(opened));
afterEach(() => {
  // A shell left over from one test would keep `openUrl` from calling `window.open` in the next.
  window.orvaneShell = undefined;
});

// Browsers drop line breaks inside an address and spaces before it, so the fifth one would still
// run as a script.
test.each([
  ['https://example.com/a', true],
  ['/certificates/7', true],
  ['riridovid://course/1', true],
  ['javascript:alert(1)', false],
  [' java\nscript:alert(1)', false],
  ['data:text/html,hi', false],
  ['', false],
])('openUrl("%s") opens a window: %s', async (address, opens) => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  await openUrl(address, 'help');
  // Comparing the whole list of calls also proves that a refused address leads to no call.
  expect(open.mock.calls).toEqual(opens ? [[address, 'help', 'noopener']] : []);
});

// In "example.com:8443" the part before the colon looks like a scheme, but only one followed by
// "//" counts here.
test.each([
  ['www.example.com', 'https://www.example.com'],
  ['example.com:8443/bye?from=us', 'https://example.com:8443/bye?from=us'],
  ['http://example.com', 'http://example.com'],
  ['com.example.app://bye', 'com.example.app://bye'],
  ['/certificates/7', '/certificates/7'],
])('withScheme("%s") returns "%s"', (address, whole) => expect(withScheme(address)).toBe(whole));

test('openUrl leaves `opener` to a page that it opens by a name and features, and returns its window', async () => {
  const onOpen = vi.fn();
  await openUrl('https://example.com/course', 'Orvane', 'width=800', onOpen);
  // With `noopener`, `window.open` returns null, and `onOpen` would get no window.
  expect(open).toHaveBeenCalledWith('https://example.com/course', 'Orvane', 'width=800');
  expect(onOpen).toHaveBeenCalledExactlyOnceWith(opened);
});

test('in the mobile shell, openUrl uses the shell’s browser, and a window if that fails', async () => {
  const openInAppBrowser = vi.fn().mockResolvedValue('in-app');
  window.orvaneShell = { openInAppBrowser } as Partial<NativeShell> as NativeShell;
  await openUrl('https://example.com');
  expect(open).not.toHaveBeenCalled();

  openInAppBrowser.mockRejectedValue(new Error('no browser'));
  await openUrl('https://example.com');
  // Counts the calls since the start of the test, so the one window belongs to the second address.
  expect(open).toHaveBeenCalledOnce();
});

test('getQuerystringByKey decodes a parameter, and returns null for an empty one', () => {
  const location = { search: '?redirect=Ana+Maria%21&tab=' };
  expect(getQuerystringByKey(location, 'redirect')).toBe('Ana Maria!');
  expect(getQuerystringByKey(location, 'tab')).toBeNull();
});

test('parseJsonParam returns what encodeJsonParam has written into an address', () => {
  const value = { text: '100% + "é"', list: [1, 2] };
  expect(parseJsonParam(encodeJsonParam(value))).toEqual(value);
  // An address may also arrive partly encoded, with a bare colon and a plus sign for a space.
  expect(parseJsonParam('%7B%22a%22:%22b+c%22%7D')).toEqual({ a: 'b c' });
  expect(parseJsonParam('')).toEqual({});
  // Only an empty parameter counts as an empty object; a malformed one throws.
  expect(() => parseJsonParam('{oops')).toThrow();
});
