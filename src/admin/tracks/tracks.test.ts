import { expect, test } from 'vitest';
import { startWorld } from '../../../tests/world';
import { storeTrack, type TrackValues } from './tracks';

test('a page of a company’s own, which travels as a form, can lose what it had', async () => {
  const world = await startWorld();
  world.signIn('aurora', 'marina');
  const track = world.sandbox.world.instances[0]!.environments[0]!.tracks[0]!.record;
  Object.assign(track, { type_id: 'customhtml', allow_back_button: true, file: 'pagina.html' });
  const saved: Partial<TrackValues> = {
    ...track,
    type_id: 'customhtml',
    allow_back_button: null,
    file: null,
  };
  await world.store.dispatch(storeTrack(saved));
  expect(track).toMatchObject({ allow_back_button: null, file: 'pagina.html', order: 1 });
  world.close();
});
