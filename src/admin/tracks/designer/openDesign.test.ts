/*
 * Checks which map the designer opens for a track, by dispatching `openDesign` against a test
 * world that serves stored files. Each test starts its own world and signs an administrator in,
 * because the customer id decides which folder is the track's own. A table compares layer types to
 * tell stored maps, library maps and new maps apart. The later tests write files or add a fault
 * before they open the track, and the last one feeds the returned `version` into the comparison of
 * versions.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { addTrackLayer } from '~/admin/tracks/designer/layerList';
import { appConfig } from '~/core/config';
import { newTrackLayer } from '~/core/trackMap/catalogue';
import { startWorld } from '../../../../tests/world';
import type { TrackValues } from '../tracks';
import { askAboutNewer, compareVersions, noteVersions } from './mapVersions';
import { openDesign } from './openDesign';

// The test environment can't read pictures.
vi.mock('~/core/files/readFile', () => ({
  fileToDataUrl: async () => 'data:image/png;base64,AA==',
  getImageSize: async () => ({ width: 10, height: 20 }),
}));

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
  world.signIn('aurora', 'marina');
});
afterEach(() => {
  world.close();
});

const open = (track: Partial<TrackValues>) => world.store.dispatch(openDesign(track as TrackValues));
const PAGE = 'https://files.example/index.html';
const pageIn = (folder: string) => `https://files.example/${folder}/index.html`;
/**
 * The order shows which code built the map: `newDesign` adds the settings before the background,
 * while hand-made pages and library templates start with the background.
 */
const START = ['trackConfig', 'background'];
const THREE_PINS = ['background', 'trackConfig', 'pin', 'pin', 'pin'];

// Track 21501 has a stored map of 12 layers, as the next test shows, so three pins prove that the
// library was read instead.
test.each<[string, Partial<TrackValues>, string[] | undefined]>([
  ['a new map for a track without a page', { track_id: 20201 }, START],
  ['a new map for a new track', {}, START],
  ['a page that was made by hand', { track_id: 21504, file: PAGE }, THREE_PINS],
  ['the map of its library', { track_id: 21505, file: PAGE, library_track_id: 1 }, THREE_PINS],
  ['the hand-made page of its library', { track_id: 21505, file: PAGE, library_track_id: 2 }, THREE_PINS],
  [
    'the map of the track that it is a copy of',
    { track_id: 20201, file: pageIn('aurora/trilhas/trilha21504') },
    THREE_PINS,
  ],
  [
    'the map of its library, not the one that it had before',
    { track_id: 21501, file: pageIn('_system/tracks/1'), library_track_id: 1 },
    THREE_PINS,
  ],
  ['nothing of a page that tells no places', { track_id: 20201, file: PAGE }, undefined],
])('opens %s', async (_, track, types) => {
  const { layers } = await open(track);
  expect(layers?.map(({ type }) => type)).toEqual(types);
});

// `isOwnPage` looks for `data.js` as a whole word. The first page has it, followed by `?_=1`, so
// the stored map opens. In `data.json` a letter follows `js`, so the pattern doesn't match and the
// stored `data.js` is ignored, although it is still in the folder.
test('doesn’t open a former map that the company’s own page has replaced', async () => {
  const path = 'aurora/trilhas/trilha21501/index.html';
  const track = { track_id: 21501, file: `${appConfig().s3.BASE_BUCKET_URL}/${path}` };
  const save = (page: string) => world.sandbox.files.save(path, Buffer.from(page));
  save('<script src="data.js?_=1"></script>');
  expect((await open(track)).layers).toHaveLength(12);
  save('<script>fetch("data.json")</script>');
  expect((await open(track)).layers).toBeUndefined();
});

// The map comes through `readTemplate`, where `pinAt` copies coordinates without converting them:
// `'30'` stays a text and -12 isn't raised to 0. Template pins are added last, hence `at(-1)`.
test('keeps the stored positions of pins, also negative ones and texts', async () => {
  const pin = newTrackLayer('pin');
  const places = { desktopX: -12, desktopY: '30', mobileX: 0, mobileY: 7 };
  const layers = addTrackLayer([], { ...pin, attr: { ...pin.attr, ...places } });
  const script = `var data = { "layers": ${JSON.stringify(layers)} }`;
  world.sandbox.files.save('_system/tracks/1/data.js', Buffer.from(script));
  const opened = await open({ file: PAGE, library_track_id: 1 });
  expect(opened.layers?.at(-1)?.attr).toMatchObject(places);
});

// A failed request must not pass for an absent file. `openDesign` doesn't catch errors of the
// track's `data.js`, so the caller gets them.
test('starts no new map if the stored one can’t be loaded', async () => {
  world.sandbox.faults.add({ on: 'GET /api/filemanagerurl/geturl', status: 503 });
  await expect(open({ track_id: 21501, file: PAGE })).rejects.toThrow();
});

test('asks before a save replaces another administrator’s newer map', async () => {
  const { version } = await open({ track_id: 21501, file: PAGE });
  const UploadedImage = new File([], 'trilha.zip');
  noteVersions(UploadedImage, { before: version, own: 'var data = {"own":1}' });
  const track = { track_id: 21501, type_id: 'customhtml', UploadedImage } as TrackValues;
  const ask = async () => {
    await world.store.dispatch(compareVersions(track, { customerId: 'aurora' })!);
    return askAboutNewer(track) !== undefined;
  };
  const store = (text: string) =>
    world.sandbox.files.save('aurora/trilhas/trilha21501/data.js', Buffer.from(text));

  // No question while the stored text is the one from opening, nor when it equals the
  // administrator's own text; a third text needs one.
  expect(await ask()).toBe(false);
  store('var data = {"theirs":1}');
  expect(await ask()).toBe(true);
  store('var data = {"own":1}');
  expect(await ask()).toBe(false);
});
