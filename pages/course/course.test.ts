/*
 * Tests the helpers of the course window: reading its parameters, checking access, finding the
 * course's address, storing its state, and reporting progress to the platform. Most tests are
 * tables of plain inputs and results. The reporter runs against a mocked platform, where the
 * number of calls matters as much as the values. Tests that change the window's address or the
 * shell put them back at the end, because later tests share the same window.
 */
import { expect, test, vi } from 'vitest';
import { type AppConfig, setAppConfig } from '~/core/config';
import type { NativeShell } from '~/core/device/nativeShell';
import { getCustomerId, validateHash } from './courseAccess';
import { courseAddressIn } from './courseAddress';
import { readLocation, writeLocation } from './courseLocation';
import { type CourseData, createReporter, onceSettled, scoreOf } from './courseProgress';
import { isDeviceCopy } from './deviceCopy';
import { pageParameters } from './pageParameters';

// Parameters may be separated by "?" as well as "&", and a "?" that belongs to the course's own
// address must survive, as in "b?x=1". If a name occurs twice, the first value counts.
test.each([
  ['?courseUrl=https://a/b.html?hash=1_2?auth=T', { courseUrl: 'https://a/b.html', hash: '1_2', auth: 'T' }],
  // Earlier versions of the application added a copy of the parameters to the course's address.
  ['?courseUrl=https://a/b?x=1?hash=1_2?hash=3_4', { courseUrl: 'https://a/b?x=1', hash: '1_2' }],
  ['?courseUrl=/w.html&manifestPath=/p/', { courseUrl: '/w.html', manifestPath: '/p/' }],
])('pageParameters reads %s', (search, expected) => {
  expect(pageParameters(search)).toMatchObject(expected);
});

// The hash holds a start and an end in seconds, and both ends are included: at second 20, "20_20"
// is valid, while "21_30" is too early and "10_19" too late. Anything but two numbers is refused.
test.each([
  ['10_30', true],
  ['20_20', true],
  ['21_30', false],
  ['10_19', false],
  ['10', false],
  ['a_b', false],
  ['10_30_40', false],
])('an address valid for %s can be opened at second 20: %s', (hash, expected) => {
  expect(validateHash(hash, 20)).toBe(expected);
});

test('getCustomerId finds the company in the course’s address', () => {
  expect(getCustomerId('https://s/page?courseUrl=https://s/aurora/cursos/scorm1/p.html')).toBe('aurora');
  expect(getCustomerId('https://s/page?courseUrl=x?customerId=/veltra/cursos')).toBe('veltra');
});

test('a course stored with http opens with https, and only from a known host', () => {
  // The history API can't move a page to another origin, so the test changes the address through
  // jsdom itself.
  const { jsdom } = globalThis as unknown as { jsdom: { reconfigure(settings: { url: string }): void } };
  const application = { BASE_FRONT_URL: 'https://learn.example' };
  setAppConfig({ application, s3: { BASE_BUCKET_URL: 'https://files.example' } } as AppConfig);
  jsdom.reconfigure({ url: 'https://learn.example/CourseWindow.html' });
  expect(courseAddressIn('http://files.example/a.html').href).toBe('https://files.example/a.html');
  // The expected message names https, so the protocol is raised before the host is compared with
  // the configured ones.
  expect(() => courseAddressIn('http://other.example/a.html')).toThrow('https://other.example');
  jsdom.reconfigure({ url: 'http://localhost:3000/' });
});

/**
 * The value mixes accents, a separator, real quotes and the text "&quot;". Reading must undo the
 * escaping of old states without turning that text into quotes here.
 */
const STATE = {
  lesson_location: '2',
  suspend_data: 'Pão | "já" &quot;sim&quot;',
  lesson_status: 'incomplete',
};

test('readLocation returns what writeLocation wrote, also if its quotes were escaped', () => {
  const text = writeLocation(STATE);
  expect(readLocation(text)).toEqual(STATE);
  expect(readLocation('{&quot;lesson_location&quot;:&quot;3&quot;}')).toMatchObject({ lesson_location: '3' });
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  // Text that can't be read gives the same state as an empty one. The warning is silenced just to
  // keep the test's output short.
  expect(readLocation('no state')).toEqual(readLocation(''));
});

// Fractions are cut, so 72.9 counts as 72, and results stay between 0 and 100. Without a score the
// status decides: "passed" gives 100 and "failed" gives 0.
test.each([
  ['72.9', 'passed', 72],
  ['120', 'completed', 100],
  ['-5', 'failed', 0],
  ['', 'passed', 100],
  ['', 'failed', 0],
])('a score of "%s" in a course with the status "%s" counts as %d', (score, lesson_status, expected) => {
  expect(scoreOf({ score, lesson_status })).toBe(expected);
});

test('a state that could not be sent is sent again, and none after the score', () => {
  const platform = { setLocation: vi.fn(), setAnswer: vi.fn() };
  const report = createReporter(platform, readLocation(''));
  const data: CourseData = { ...STATE, score: '' };

  // The first attempt throws, and the reporter must not pass that on. The second report sends the
  // same state again, and the third sends nothing, as nothing has changed. That makes two calls.
  platform.setLocation.mockImplementationOnce(() => {
    throw new Error('The window is gone.');
  });
  report(data);
  report(data);
  report(data);
  expect(platform.setLocation).toHaveBeenCalledTimes(2);
  expect(platform.setAnswer).not.toHaveBeenCalled();

  // "passed" sends location 4, the third call, and the score of 100. The "completed" that follows
  // must not send a second score, and location 5 comes too late to be sent.
  for (const lesson_status of ['passed', 'completed'])
    report({ ...data, lesson_status, lesson_location: '4' });
  report({ ...data, lesson_location: '5' });
  expect(platform.setAnswer).toHaveBeenCalledExactlyOnceWith(100);
  expect(platform.setLocation).toHaveBeenCalledTimes(3);
});

test('a course that reports "passed" just before its score counts with that score', async () => {
  const platform = { setLocation: vi.fn(), setAnswer: vi.fn() };
  const report = createReporter(platform, readLocation(''));
  const data: CourseData = { ...STATE, score: '' };
  // The callback reads the same data object that is changed below. Both calls happen before the
  // pending report runs, so it sees the score 67; reporting at once would have sent 100 for
  // "passed" without a score.
  const reportSettled = onceSettled(() => report(data));

  data.lesson_status = 'passed';
  reportSettled();
  data.score = '67';
  reportSettled();
  // Gives the postponed report its turn before the check.
  await Promise.resolve();
  expect(platform.setAnswer).toHaveBeenCalledExactlyOnceWith(67);
});

test.each([
  ['/device/downloads/a/1/2/coursewindow/CourseWindow.html', true],
  ['/components/CourseWindow/CourseWindow.html?manifestPath=/x/', false],
  ['/_system/components/courseWindow/CourseWindow.html?manifestPath=/x/', false],
])('in the mobile shell, isDeviceCopy recognises %s: %s', (address, expected) => {
  const before = window.location.href;
  window.history.replaceState(null, '', address);
  // Without the shell, even an address in the downloads folder doesn't count as a device copy. An
  // empty object is enough to stand for the shell, and then the address decides.
  expect(isDeviceCopy()).toBe(false);
  window.orvaneShell = {} as NativeShell;
  expect(isDeviceCopy()).toBe(expected);
  window.orvaneShell = undefined;
  window.history.replaceState(null, '', before);
});
