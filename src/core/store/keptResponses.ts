import type { Dispatch, Middleware } from '@reduxjs/toolkit';
import { mapValues } from 'es-toolkit';
import { createStore, entries, update } from 'idb-keyval';
import type { EntityName } from '~/core/store/entityBodies';
import { PERSISTED_ENTITY_NAMES } from '~/data/persistedEntities';
import { CONFIDENTIAL_SETTINGS } from '~/data/settingIds';
import { isDeviceStorage } from '../device/storage';
import { responseKept, responsesRestored, type ServiceState } from './services';

type KeptResponses = ServiceState['request'];

const persisted = new Set<string>(PERSISTED_ENTITY_NAMES);
export const isKeptOnDevice = (name: EntityName) => persisted.has(name);
const { type: KEPT } = responseKept('', '', null);

/** Removes settings that only administrators may see, because other people may use the device. */
function withoutSecrets(name: string, response: unknown): unknown {
  const { results } = (response ?? {}) as { results?: { settingId: string }[] };
  if (name !== 'instanceSettings' || !results) return response;
  const isOpen = ({ settingId }: { settingId: string }) =>
    !CONFIDENTIAL_SETTINGS.some((id) => id === settingId);
  return { ...(response as object), results: results.filter(isOpen) };
}

let database: ReturnType<typeof createStore> | undefined;
/** Opens the device's database of responses on first use, because many visitors never need it. */
const keptDatabase = () => (database ??= createStore('orvane-vyx', 'responses'));

/** Browsers may refuse a database as soon as it is opened, so opening it belongs in the `try`. */
async function writeKeptResponses(name: string, own: KeptResponses) {
  try {
    await update<KeptResponses>(name, (kept) => ({ ...kept, ...own }), keptDatabase());
  } catch (error) {
    console.warn('A response could not be kept on this device.', error);
  }
}

/** Adds responses to those stored on the device, if their screens must work offline. */
export const keepResponses: Middleware = () => (next) => (action) => {
  const { type, name, payload } = action as ReturnType<typeof responseKept>;
  if (type === KEPT && persisted.has(name) && isDeviceStorage()) {
    const own = mapValues(payload, (kept) => ({ ...kept, response: withoutSecrets(name, kept.response) }));
    writeKeptResponses(name, own);
  }
  return next(action);
};

async function readKeptResponses() {
  if (!isDeviceStorage()) return responsesRestored({});
  try {
    const kept = await entries<EntityName, KeptResponses>(keptDatabase());
    return responsesRestored(Object.fromEntries(kept));
  } catch (error) {
    console.warn('The kept responses of this device could not be read.', error);
    return responsesRestored({});
  }
}

let restored: Promise<unknown> | undefined;

/** Loads the responses that earlier visits have kept on the device. */
export const restoreKeptResponses = (dispatch: Dispatch) => {
  restored = readKeptResponses().then(dispatch);
  return restored;
};

/** Resolves once the stored responses have been read from the device. */
export const keptResponsesRestored = () => restored;
