/*
 * Lists, creates, switches and deletes registration keys, limited to what the asking administrator
 * reaches. Existing keys are looked up through `keysInReach`, so reading, switching and deleting
 * share one check. Creation checks reach separately and under its own permission,
 * 'RegisterKey/add'.
 */
import { randomUUID } from 'node:crypto';
import type { KeyEnvironment } from '../../src/admin/registerKeys/registerKeys';
import { type Call, Created, type Family } from '../kit/family';
import { listOf } from '../kit/lists';
import { nothingFound, refuse } from '../kit/refusal';
import { reachOf } from '../world/reach';
import { groupIdsOf, keyRecord, type StoredKey } from '../world/registerKeys';

/** Registration keys that add new people only to groups which the administrator manages. */
function keysInReach({ instance, person }: Call): StoredKey[] {
  const reaches = reachOf(instance, person, 'RegisterKey/all');
  // A single group out of reach hides the whole key.
  return instance.register_keys.filter((key) => groupIdsOf(key).every((group_id) => reaches([{ group_id }])));
}

function named(call: Call): StoredKey {
  const id = call.query.get('registerKeyId');
  const key = keysInReach(call).find(({ register_key_id }) => register_key_id === id);
  // A key out of reach gives the same answer as an unknown id.
  if (!key) throw nothingFound();
  return key;
}

function create(call: Call) {
  const { instance, person, body } = call;
  const { competitions = [] } = body<{ competitions?: KeyEnvironment[] }>();
  // `every` is true for an empty list, so the next line checks the length separately.
  const isWhole = competitions.every(({ groups, tracks }) => groups.length > 0 && tracks.length > 0);
  if (!competitions.length || !isWhole) throw refuse(400, 'Escolha grupos e trilhas para a chave.');
  // The key is built before the reach check because `groupIdsOf` reads the groups from a key. It
  // is stored only after the check has passed.
  const key = { register_key_id: randomUUID(), status: true, competitions };
  const reaches = reachOf(instance, person, 'RegisterKey/add');
  if (!groupIdsOf(key).every((group_id) => reaches([{ group_id }]))) {
    throw refuse(403, 'Você não administra todos estes grupos.');
  }
  instance.register_keys.push(key);
  return new Created({ register_key_id: key.register_key_id });
}

/** Keys with which people sign up from other sites. */
export const registerKeys: Family = {
  editors: {
    'RegisterKey/all': {
      'GET /api/:customerId/registerKeys': (call) =>
        listOf(keysInReach(call).map((key) => keyRecord(call.instance, key))),
      'PATCH /api/:customerId/registerKeys/changeStatus/:status': (call) => {
        // Text other than 'true' switches the key off.
        named(call).status = call.param('status') === 'true';
      },
      'DELETE /api/:customerId/registerKeys': (call) => {
        // The lookup throws before the list is replaced, so a failed request removes nothing.
        const key = named(call);
        call.instance.register_keys = call.instance.register_keys.filter((other) => other !== key);
      },
    },
    'RegisterKey/add': { 'POST /api/:customerId/registerKeys/': create },
  },
};
