import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { NativeShell } from '../device/nativeShell';
import { encodeJsonParam, getQuerystringByKey, openUrl, parseJsonParam } from './addresses';

const opened = {} as Window;
const open = vi.spyOn(window, 'open');

beforeEach(() => open.mockReset().mockReturnValue(opened));
afterEach(() => {
  window.orvaneShell = undefined;
});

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
  expect(open.mock.calls).toEqual(opens ? [[address, 'help', 'noopener']] : []);
});

test('a page that works together with ours keeps its tie and hands over its window', async () => {
  const onOpen = vi.fn();
  await openUrl('https://example.com/course', 'Orvane', 'width=800', onOpen);
  expect(open).toHaveBeenCalledWith('https://example.com/course', 'Orvane', 'width=800');
  expect(onOpen).toHaveBeenCalledExactlyOnceWith(opened);
});

test('the mobile shell opens its own browser, and a window when that fails', async () => {
  const openInAppBrowser = vi.fn().mockResolvedValue('in-app');
  window.orvaneShell = { openInAppBrowser } as Partial<NativeShell> as NativeShell;
  await openUrl('https://example.com');
  expect(open).not.toHaveBeenCalled();

  openInAppBrowser.mockRejectedValue(new Error('no browser'));
  await openUrl('https://example.com');
  expect(open).toHaveBeenCalledOnce();
});

test('query parameters come decoded, empty ones as none', () => {
  const location = { search: '?redirect=Ana+Maria%21&tab=' };
  expect(getQuerystringByKey(location, 'redirect')).toBe('Ana Maria!');
  expect(getQuerystringByKey(location, 'tab')).toBeNull();
});

test('a value survives its way through an address', () => {
  const value = { text: '100% + "é"', list: [1, 2] };
  expect(parseJsonParam(encodeJsonParam(value))).toEqual(value);
  expect(parseJsonParam('%7B%22a%22:%22b+c%22%7D')).toEqual({ a: 'b c' });
  expect(parseJsonParam('')).toEqual({});
  expect(() => parseJsonParam('{oops')).toThrow();
});
