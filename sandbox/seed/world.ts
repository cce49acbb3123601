import type { World } from '../world/world';
import { createAurora } from './aurora/instance';
import { createSerra } from './serra';
import { createVeloz } from './veloz/instance';

/** The demo world as it is at the very start. */
export const createWorld = (now: Date): World =>
  // A copy, since the tables that it is made from serve every world.
  structuredClone({
    browser_client: { client_id: 'orvane-web', client_secret: '5a6f1c0e9b7d4c3f8e2a1b0c9d8e7f60' },
    instances: [createAurora(now), createVeloz(now), createSerra(now)],
    sessions: [],
    mails: [],
    uploads: {},
    last_id: 5_000_000,
  });
