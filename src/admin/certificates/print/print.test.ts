/*
 * Tests the search for people and the printing of their certificates without a screen, by
 * dispatching the real thunks to the store of a test world. Faults make chosen requests fail, and
 * saveFile is replaced so that the finished file can be examined. Each test gets a new world and a
 * cleared mock.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { startWorld } from '../../../../tests/world';
import { type Completer, findCompleters, type Sought } from './completers';
import { printAll } from './printCertificates';

const saved = vi.hoisted(() => vi.fn<(file: Blob, name: string) => void>());
vi.mock('~/core/files/saveFile', () => ({ saveFile: saved }));

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  saved.mockReset();
  world = await startWorld();
  world.signIn('veloz', 'camila');
});
afterEach(() => world.close());

const company = () => world.sandbox.world.instances[1]!;
const find = (sought: Partial<Sought>) =>
  world.store.dispatch(findCompleters({ trackId: '40401', ...sought }));

test.each<[what: string, Partial<Sought>, statuses: boolean[]]>([
  ['active people alone', {}, [true]],
  ['those who are inactive, wherever in the list they stand', { status: 'inactive' }, [false]],
  ['both', { status: 'all' }, [true, false]],
  ['a few by name', { search: 'adriana' }, [true]],
  ['many by name', { search: 'a', status: 'inactive' }, [false]],
  ['no one', { search: 'ninguém mesmo' }, []],
])('a track’s list shows %s', async (_, sought, statuses) => {
  const { people } = await find(sought);
  const found = company().people.filter(({ user_id }) => people.some((one) => one.user_id === user_id));
  // Sorting puts false before true, so the reversed list is true, false when both statuses occur,
  // and empty when nobody is found.
  expect([...new Set(found.map(({ status }) => status))].sort().reverse()).toEqual(statuses);
});

const print = (people: Completer[]) =>
  world.store.dispatch(printAll(people, { signal: new AbortController().signal, onRead: () => undefined }));

test('the file contains the track’s valid certificates, and the administrator reads who is missing', async () => {
  const [unread, first, second] = (await find({})).people;
  // This person has a certificate of an activity in the track, but none of the track itself.
  const other = { ...first!, user_id: 309, user_name: 'Tiago Moraes', course_id: 40102 };
  const people = [unread!, first!, second!, other];
  const { faults } = world.sandbox;

  // If the export fails, printAll rejects before it reaches the logging, so the log must still be
  // empty.
  faults.add({ on: 'POST /api/*/exportCertificateInBatch', status: 500 });
  await expect(print(people)).rejects.toThrow();
  expect(company().download_logs).toEqual([]);

  // The failure concerns a single person, so printAll goes on with the others and returns this one
  // as unread.
  faults.add({ on: `GET /api/*/certificates/user/${unread?.user_id}`, status: 500 });
  expect(await print(people)).toEqual({ unread: [unread], withoutValid: [other] });
  const file = Buffer.from(await saved.mock.calls[0]![0].arrayBuffer()).toString('utf8');
  // A ZIP archive stores file names uncompressed, once with each entry and again in its directory
  // at the end. The names can therefore be read from the raw bytes, and the Set removes the
  // repeats.
  const names = [...new Set(file.match(/\d-[\p{L} ]+\.pdf/gu))];
  // Numbers count only the certificates in the file: the second person in the list gets 1, because
  // the unread person before is left out.
  expect(names).toEqual([`1-${first?.user_name}.pdf`, `2-${second?.user_name}.pdf`]);
  // printAll does not wait for the log, so the two entries may arrive after it has resolved.
  await vi.waitFor(() => expect(company().download_logs).toHaveLength(2));
  expect(company().download_logs[0]).toMatchObject({
    entity_id: '2',
    event_type_log_id: 'downloaded',
    competition_id: 404,
    track_id: 40401,
  });
});
