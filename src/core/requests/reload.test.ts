/*
 * Loads entities, changes the records in the simulated service directly, as a save would, and then
 * checks what `reloadData` brings into the store. It knows only the entity's name, so a load of
 * that entity must come first. It does nothing if the entity is empty and no load is running.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { loadBlogPostsByUser, selectBlogPostsByUser } from '~/learner/blog/postRequests';
import { startWorld } from '../../../tests/world';
import { loadCompetition, selectCompetition } from '../environment/environment';
import { loadUserCompetitions } from '../environment/userCompetitions';
import { clearEntity, selectResults } from '../store/entities';
import { selectIsFetching } from '../store/services';
import { addReloadStack } from '../store/ui';
import { loadCompetitionTracks } from '../tracks/competitionTracks';
import { selectCompetitionTracks } from '../tracks/selectors';
import { isReloadRoundAttempt, reloadData } from './reload';

let world: Awaited<ReturnType<typeof startWorld>>;
let userId: number;

beforeEach(async () => {
  world = await startWorld();
  ({ userId } = world.signIn('aurora', 'ana'));
});
afterEach(() => world.close());

/**
 * Looked up at each call, because every test gets a new world.
 */
const environment = () => world.sandbox.world.instances[0]!.environments[0]!.record;
const shownName = () => selectCompetition(world.store.getState()).name;

test('after a save in the editor, the learner’s copy of the record is loaded again if the page shows one', async () => {
  const { store } = world;
  const id = environment().competition_id;
  await store.dispatch(loadCompetition('aurora', id));
  // This second load must not become the one that is repeated for `competition`: the reload has to
  // bring the first record, whose name changes below.
  await store.dispatch(loadCompetition('aurora', 202, true));
  environment().name = 'Outro nome';

  await store.dispatch(reloadData('competition'));
  expect(shownName()).toBe('Outro nome');

  // An emptied entity means that no screen needs it, so the reload sends nothing and the name
  // stays undefined.
  store.dispatch(clearEntity('competition'));
  await store.dispatch(reloadData('competition'));
  expect(shownName()).toBeUndefined();
});

test('a person’s first environment and its first tracks show after a reload', async () => {
  const { store, sandbox } = world;
  const { userId: icaro } = world.signIn('aurora', 'icaro');
  const [first] = sandbox.world.instances[0]!.environments;
  // Takes all tracks out of the service but holds on to them, so that they can be put back after
  // the first loads.
  const tracks = first!.tracks.splice(0);
  // These loads find no rows, yet the reloads below must still run: `reloadData` looks for any
  // field in the entity, not for rows.
  await store.dispatch(loadUserCompetitions('aurora', icaro));
  await store.dispatch(loadCompetitionTracks('aurora', icaro, first!.record.competition_id));
  first!.members.push({ ...first!.members[0]!, user_id: icaro });
  first!.tracks.push(...tracks);

  await store.dispatch(reloadData('userCompetitions'));
  await store.dispatch(reloadData('competitionTracks'));
  expect(selectResults(store.getState(), 'userCompetitions')).toHaveLength(1);
  expect(selectCompetitionTracks(store.getState())).toHaveLength(tracks.length);
});

test('posts stay on the page while they are loaded again, but not while another list of posts loads', async () => {
  const { store } = world;
  const shown = () => selectBlogPostsByUser(store.getState()).length;
  await store.dispatch(loadBlogPostsByUser('aurora', userId));
  expect(shown()).toBeGreaterThan(0);
  // Not awaited, so that the next lines see the store while the reload is running.
  const reload = store.dispatch(reloadData('blogPostsByUser'));
  expect(selectIsFetching(store.getState(), 'blogPostsByUser')).toBe(true);
  expect(shown()).toBeGreaterThan(0);
  await reload;
  const search = store.dispatch(loadBlogPostsByUser('aurora', userId, 'safra'));
  // The earlier posts don't match the new search, so they must go at once, before its response
  // arrives.
  expect(shown()).toBe(0);
  await search;
});

test('isReloadRoundAttempt compares the attempt’s id as text and as a number', () => {
  // The attempt's id is the fifth parameter, here the text '12', which must match the number 12
  // but not 13.
  world.store.dispatch(addReloadStack('competitionRound', ['aurora', 1, 2, 3, '12']));
  expect(isReloadRoundAttempt(world.store.getState(), 12)).toBe(true);
  expect(isReloadRoundAttempt(world.store.getState(), 13)).toBe(false);
});
