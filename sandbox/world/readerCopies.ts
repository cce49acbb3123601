import type { Activity } from './activities';
import type { Instance } from './instance';
import { findPerson } from './people';
import { isEnabled } from './settings';

const STORE = '{origin}/files/';

/**
 * Address at which a reader finds a document. With watermarks, each reader gets a copy, which shows the old
 * document until somebody deletes the copy.
 */
export function readAt(instance: Instance, { activity_id, file }: Activity, userId: number): string {
  const isStamped = isEnabled(instance.settings, 'enable_water_mark');
  if (!isStamped || !file?.startsWith(STORE) || !file.endsWith('.pdf')) return file ?? '';
  const copy = `${STORE}${instance.customer_id}/pdf/${activity_id}_${findPerson(instance, userId).login}.pdf`;
  instance.reader_copies[copy] ??= file;
  return copy;
}

/** Path of the original document of a reader's copy. */
export const documentOf = (instances: Instance[], path: string): string | undefined =>
  instances
    .find(({ customer_id }) => path.startsWith(`${customer_id}/pdf/`))
    ?.reader_copies[STORE + path]?.slice(STORE.length);
