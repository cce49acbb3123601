/*
 * Checks the saving and copying of tracks against a sandbox service that keeps its records in
 * memory. Each test starts a world of its own, signs in, dispatches the real thunks and then looks
 * at the sandbox's records. Expected numbers are relative to a count read before the action, so
 * they don't depend on how many tracks the sandbox starts with.
 */
import { expect, test } from 'vitest';
import { duplicateTrackAsync } from '~/core/tracks/trackRecords';
import { startWorld } from '../../../tests/world';
import { storeTrack, type TrackValues } from './tracks';

test('saving a track with a company’s own page can empty its fields', async () => {
  const world = await startWorld();
  world.signIn('aurora', 'marina');
  const track = world.sandbox.world.instances[0]!.environments[0]!.tracks[0]!.record;
  // This changes the sandbox's own record, so `track` later shows what the service stored. `saved`
  // below is a copy, and its nulls can reach `track` only through the request.
  Object.assign(track, { type_id: 'customhtml', allow_back_button: true, file: 'pagina.html' });
  const saved: Partial<TrackValues> = {
    ...track,
    type_id: 'customhtml',
    allow_back_button: null,
    file: null,
  };
  await world.store.dispatch(storeTrack(saved));
  // Both fields were sent as null, but only the button is emptied; `file` keeps its old name.
  expect(track).toMatchObject({ allow_back_button: null, file: 'pagina.html', order: 1 });
  world.close();
});

test('a track isn’t created if the archive with its own page can’t be opened', async () => {
  const world = await startWorld();
  world.signIn('aurora', 'marina');
  const [environment] = world.sandbox.world.instances[0]!.environments;
  const count = environment!.tracks.length;
  const track = {
    competition_id: environment!.record.competition_id,
    description: 'Página',
    type_id: 'customhtml',
    UploadedImage: new File(['picture'], 'foto.jpg', { type: 'image/jpeg' }),
  };
  await expect(world.store.dispatch(storeTrack(track as Partial<TrackValues>))).rejects.toThrow('ZIP');
  // The rejection alone wouldn't prove that nothing was stored, so the number of tracks is
  // compared too.
  expect(environment!.tracks).toHaveLength(count);
  world.close();
});

test('a track whose copying lost its response isn’t copied twice', async () => {
  const world = await startWorld();
  world.signIn('aurora', 'marina');
  const { faults } = world.sandbox;
  const [environment] = world.sandbox.world.instances[0]!.environments;
  const { record } = environment!.tracks[0]!;
  const count = environment!.tracks.length;
  const copy = () => world.store.dispatch(duplicateTrackAsync('aurora', [record.track_id]));

  // The service copies the track, but its response is lost, and the list that would show the copy can't be
  // read.
  faults.add({ on: 'GET /api/*/tracks/v2' });
  faults.add({ on: 'GET /api/*/tracks/v2', status: 503 });
  faults.add({ on: 'POST /api/*/tracks/duplicate', lose: true });
  // The track is already copied when this call rejects. The second call therefore adds nothing and
  // the total is `count + 1`; the third is a new request for a copy and makes it `count + 2`.
  await expect(copy()).rejects.toThrow();
  await copy();
  expect(environment!.tracks).toHaveLength(count + 1);
  await copy();
  expect(environment!.tracks).toHaveLength(count + 2);
  world.close();
});
