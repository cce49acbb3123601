/*
 * Runs the package's scripts against a simulated learning system and checks what that system has
 * saved. Within a test, `stored` outlives a launch while the modules are loaded afresh, so a
 * second launch acts like a later visit. A test launches the course, reports tracks with `tell`
 * and then looks at `stored`. The last test checks timeSpan alone.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { timeSpan } from './timeSpan';

const PLATFORM = 'https://learn.example';

/** Data that the learning system has saved with the last commit. */
let stored: Record<string, string>;

function startOtherSystem() {
  // Work on a copy, so that values written without a commit don't show up in `stored`.
  const written = { ...stored };
  const api = {
    LMSInitialize: vi.fn(),
    LMSGetValue: (element: string) => written[element] ?? '',
    LMSSetValue(element: string, value: string) {
      written[element] = value;
    },
    LMSCommit() {
      stored = { ...written };
    },
    LMSFinish: vi.fn(),
  };
  // The search for the API begins at the page's own window, so it finds this one at once.
  vi.stubGlobal('API', api);
  return api;
}

/** Starts the course in a simulated learning system. */
async function launch(own: object = {}) {
  const api = Object.assign(startOtherSystem(), own);
  // Without this, the imports of a second launch would run nothing and keep the old state.
  vi.resetModules();
  await import('./apiwrapper_custom');
  await import('./scofunctions');
  await import('./messenger');
  await import('./detect_completed');
  window.loadPage();
  await vi.waitFor(() => expect(fetch).toHaveBeenCalled());
  // The message listener is added only after the settings have been read, so let the pending
  // promises finish first.
  await new Promise((resolve) => setTimeout(resolve));
  return api;
}

function tell(trackIds: (string | number)[], origin = PLATFORM) {
  const param = { competitionTracks: trackIds.map((trackId) => ({ trackId })) };
  const event = new MessageEvent('message', {
    data: JSON.stringify({ message: 'onCompetitionCompleted', param }),
    origin,
    source: window,
  });
  window.dispatchEvent(event);
}

beforeEach(() => {
  stored = {};
  const credentials = { ORVANE_WEBAPP_URL: `${PLATFORM}/`, tracks: [{ trackId: 12 }, { trackId: 30 }] };
  vi.stubGlobal(
    'fetch',
    vi.fn(async () => Response.json(credentials)),
  );
});

test('the course is completed once both environments are, also on different days, and stores that at once', async () => {
  const first = await launch();
  expect(stored['cmi.core.lesson_status']).toBe('incomplete');
  // Track 13 isn't in the settings, so only 12 is kept. The next message has a wanted track but a
  // foreign origin, and must be ignored.
  tell(['12', '13']);
  tell(['30'], 'https://elsewhere.example');
  // These values must be saved already, because the window may close without a further message.
  expect(stored).toEqual({
    'cmi.core.lesson_status': 'incomplete',
    'cmi.core.exit': 'suspend',
    'cmi.suspend_data': '12',
  });
  window.doQuit();
  window.doQuit();
  expect(first.LMSFinish).toHaveBeenCalledOnce();

  await launch();
  // This launch is told only about 30, so 12 must be remembered from the first one.
  tell(['30']);
  expect(stored['cmi.core.lesson_status']).toBe('completed');
});

test('a course is completed also if the other learning system fails to start it and stores no data', async () => {
  const fail = () => {
    throw new Error('No session');
  };
  const error = vi.spyOn(console, 'error').mockReturnValue();
  await launch({ LMSInitialize: fail, LMSGetValue: () => null });
  // The one error is that of LMSInitialize. A null value is read as an empty text and logs
  // nothing.
  expect(error).toHaveBeenCalledOnce();
  tell(['12']);
  // Nothing can be read back here, so 12 is known only from the list that detectCompletion keeps
  // in memory.
  tell(['30']);
  expect(stored['cmi.core.lesson_status']).toBe('completed');
});

test('a completed course stays completed', async () => {
  stored = { 'cmi.core.lesson_status': 'completed' };
  await launch();
  window.doQuit();
  expect(stored).toMatchObject({ 'cmi.core.lesson_status': 'completed', 'cmi.core.exit': 'logout' });
});

test.each([
  [undefined, '00:00:00.0'],
  [65_000, '00:01:05'],
  [59_999, '00:01:00'],
  [3_600_070, '01:00:00.07'],
  [100 * 3_600_000, '100:00:00'],
])('timeSpan writes %s milliseconds as %s', (milliseconds, expected) => {
  expect(timeSpan(milliseconds)).toBe(expected);
});
