import type { Academy } from './academy';
import type { Instance } from './instance';
import type { Job } from './jobs';
import type { Session } from './sessions';

/** Everything the sandbox remembers. It is plain data, so it can be kept in a file and compared in tests. */
export interface World {
  /** how the browser application names itself when it asks for a key; `config.json` hands both on */
  browser_client: { client_id: string; client_secret: string };
  instances: Instance[];
  sessions: Session[];
  /** e-mails that the platform would have sent, newest first */
  mails: Mail[];
  /** uploaded files by their path; the bytes are in the file store */
  uploads: Record<string, { type: string; size: number; saved_at: string }>;
  jobs: Job[];
  academy: Academy;
  last_id: number;
}

export interface Mail {
  to: string;
  subject: string;
  text: string;
  sent_at: string;
}

/** An id for a new record, of whatever kind. */
export const nextId = (world: World) => ++world.last_id;

export function sendMail(world: World, mail: Omit<Mail, 'sent_at'>, now: Date) {
  world.mails.unshift({ ...mail, sent_at: now.toISOString() });
}
