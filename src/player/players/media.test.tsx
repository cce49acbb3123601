/*
 * Draws the players for films, sounds and recorded meetings one at a time, and checks what they
 * save, complete and show. Nothing really plays: the tests set the element's time and fire the
 * media events themselves, then read the locations and completions that `drawPlayer` has
 * collected. Tests that wait for a saved position use fake timers, which are switched back after
 * each test.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { setAppConfig } from '~/core/config';
import { appConfigFor } from '../../../sandbox/appConfig';
import { createSandbox } from '../../../sandbox/createSandbox';
import { drawPlayer } from '../../../tests/drawPlayer';
import { Podcast } from './Podcast';
import { Video } from './Video';
import { VideoMicrosoftStream } from './VideoMicrosoftStream';

const ORIGIN = 'http://localhost:3000';
/**
 * The tests expect an mp4 address as the first source and this address, with its ending in mixed
 * case, unchanged as the last.
 */
const FILM = { address: 'https://files.example/a/film.WebM', showControls: 'true' };

// The test environment can't play media.
const play = vi.spyOn(HTMLMediaElement.prototype, 'play').mockResolvedValue();
beforeEach(() =>
  setAppConfig(appConfigFor(createSandbox().world, { own: ORIGIN, files: ORIGIN, authoring: ORIGIN })),
);
afterEach(() => {
  vi.useRealTimers();
  // One test counts the calls of `play`, so they mustn't add up across tests. The mocked result
  // stays in place.
  play.mockClear();
});

const film = () => document.querySelector('video')!;

/** Simulates playback of a one-minute film up to the given second. */
function reach(seconds: number) {
  // Properties on the element itself hide the getters of its prototype, which report nothing
  // useful here. `currentTime` is writable so that a player can still set it.
  Object.defineProperties(film(), {
    duration: { configurable: true, value: 60 },
    currentTime: { configurable: true, writable: true, value: seconds },
  });
  fireEvent.timeUpdate(film());
}

test('a film saves its position while it plays, and is completed once', () => {
  vi.useFakeTimers();
  const { locations, completions } = drawPlayer(Video, { ...FILM, location: '{"currentTime":42}' });
  expect(film().querySelector('source')?.src).toBe('https://files.example/a/film.mp4#t=42');

  const wait = () => act(() => vi.advanceTimersByTime(5000));
  // Three waits give two saved positions. The first saves 44.4 as 44, the one during the pause
  // saves nothing, and the last, at 57 of 60 seconds, saves 0, so that a film left near its end
  // starts from the beginning.
  reach(44.4);
  fireEvent.playing(film());
  wait();
  fireEvent.pause(film());
  wait();
  fireEvent.playing(film());
  reach(57);
  wait();
  expect(locations).toEqual(['{"currentTime":44}', '{"currentTime":0}']);

  // Three updates close to the end and the `ended` event could each complete the film, but only
  // one completion may arrive.
  for (const second of [59.2, 59.5, 60]) reach(second);
  fireEvent.ended(film());
  expect(completions).toEqual(['100']);
});

test('a film saves no position in an attempt that has ended', () => {
  vi.useFakeTimers();
  const { locations } = drawPlayer(Video, FILM, { status: 'done' });
  reach(20);
  fireEvent.playing(film());
  act(() => vi.advanceTimersByTime(5000));
  expect(locations).toEqual([]);
});

test('a film that no file can show says so, and a new try starts at the last position', async () => {
  const { user } = drawPlayer(Video, FILM);
  const sources = Array.from(film().querySelectorAll('source'));
  expect(sources.at(-1)?.src).toBe('https://files.example/a/film.WebM');
  reach(20);
  // The alert may appear only after the last source has failed, so its absence is checked before
  // each error.
  for (const source of sources) {
    expect(screen.queryByRole('alert')).toBeNull();
    fireEvent.error(source);
  }
  await user.click(await screen.findByRole('button', { name: 'Try again' }));
  expect(film().querySelector('source')?.src).toContain('#t=20');
});

test('a sound without controls gets a button if the browser doesn’t start it', async () => {
  const { user, completions } = drawPlayer(Podcast, { ...FILM, showControls: 'false' });
  await user.click(await screen.findByRole('button', { name: 'Play' }));
  expect(play).toHaveBeenCalledOnce();
  const sound = document.querySelector('audio')!;
  // The button goes away on the element's `play` event, which has to be fired by hand because the
  // mocked `play` fires none.
  fireEvent.play(sound);
  expect(screen.queryByRole('button', { name: 'Play' })).toBeNull();
  fireEvent.ended(sound);
  expect(completions).toEqual(['100']);
});

test.each([
  [
    'https://web.microsoftstream.com/video/a1',
    `${ORIGIN}/app/outside/video/a1?autoplay=false&showinfo=false`,
  ],
  ['https://intranet.example/clip', 'https://intranet.example/clip'],
  ['javascript:alert(1)', undefined],
  ['riridovid://files/clip', undefined],
])('a meeting recorded at %s is framed as %s', (address, framed) => {
  drawPlayer(VideoMicrosoftStream, { address });
  // `undefined` means that there is no iframe at all, since an iframe without an address would
  // give an empty string. That is the expected result for the two addresses that aren't https.
  expect(document.querySelector('iframe')?.src).toBe(framed);
});
