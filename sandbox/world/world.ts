import type { Academy } from './academy';
import type { Instance } from './instance';
import type { Job } from './jobs';
import type { Session } from './sessions';

/**
 * All data of the simulated back end. `World` is plain data, so it can be saved to a file and compared in
 * tests.
 */
export interface World {
  /** Credentials of the browser application, which it finds in `config.json` and sends with each sign-in. */
  browser_client: { client_id: string; client_secret: string };
  instances: Instance[];
  sessions: Session[];
  /** E-mails that the platform would have sent, newest first. */
  mails: Mail[];
  /** Uploaded files, keyed by path. The file store holds their contents. */
  uploads: Record<string, { type: string; size: number; saved_at: string }>;
  jobs: Job[];
  academy: Academy;
  last_id: number;
}

interface Mail {
  to: string;
  subject: string;
  text: string;
  sent_at: string;
}

/** Ids are unique across all kinds of records. */
export const nextId = (world: World) => ++world.last_id;

export function sendMail(world: World, mail: Omit<Mail, 'sent_at'>, now: Date) {
  world.mails.unshift({ ...mail, sent_at: now.toISOString() });
}
