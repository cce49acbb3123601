import { deserialize, serialize } from 'node:v8';
import { applyAudiences } from '../world/targetAudiences';
import type { World } from '../world/world';
import { AURORA_ENVIRONMENTS } from './aurora/environments';
import { createAurora } from './aurora/instance';
import { createDravik } from './dravik';
import { createDunmora } from './dunmora';
import { createGirassol } from './girassol';
import { createMarelto } from './marelto';
import { createNorte } from './norte';
import { liveThrough } from './past';
import { createSarnello } from './sarnello';
import { createSerra } from './serra';
import { createTolvar } from './tolvar';
import { VELOZ_ENVIRONMENTS } from './veloz/environments';
import { createVeloz } from './veloz/instance';

const MINUTE_MS = 60_000;

let newest: { madeAt: number; bytes: Buffer } | undefined;

/**
 * Creates the demo data. Calls within the same minute copy the last result, because creating the data again
 * takes much longer.
 */
export function createWorld(now: Date): World {
  const madeAt = now.getTime();
  if (!newest || Math.abs(madeAt - newest.madeAt) > MINUTE_MS)
    newest = { madeAt, bytes: serialize(makeWorld(now)) };
  return deserialize(newest.bytes);
}

function makeWorld(now: Date): World {
  // Copy the constants of the demo data, because requests change the copy.
  const world: World = structuredClone({
    browser_client: { client_id: 'orvane-web', client_secret: 'of-the-sandbox-alone' },
    instances: [
      createAurora(now),
      createVeloz(now),
      createSerra(now),
      createTolvar(now),
      createDravik(now),
      createNorte(now),
      createMarelto(now),
      createSarnello(now),
      createDunmora(now),
      createGirassol(now),
    ],
    sessions: [],
    mails: [],
    uploads: {},
    jobs: [],
    academy: {
      // People in the company's own learning system. Only the first one already has an account on the
      // platform.
      learners: [
        { id: 'ana', name: 'Ribeiro,Ana' },
        { id: 'breno.matos', name: 'Matos,Breno' },
        { id: 'clara.diniz', name: 'Diniz,Clara' },
      ],
      launchPage: '',
      lessons: {},
    },
    last_id: 5_000_000,
  });
  liveThrough(world, world.instances[0]!, AURORA_ENVIRONMENTS, now);
  liveThrough(world, world.instances[1]!, VELOZ_ENVIRONMENTS, now);
  for (const instance of world.instances) applyAudiences(instance, now);
  return world;
}
