import type { Activity } from './activities';
import type { Instance } from './instance';
import { findPerson } from './people';
import { isEnabled } from './settings';

const STORE = '{origin}/files/';

/**
 * The address at which a person reads a document. Companies may have each reader's name stamped into it: the reader
 * then gets a copy, which is made once and stays until it is purged, even if the document changes.
 */
export function readAt(instance: Instance, { activity_id, file }: Activity, userId: number): string {
  const isStamped = isEnabled(instance.settings, 'enable_water_mark');
  if (!isStamped || !file?.startsWith(STORE) || !file.endsWith('.pdf')) return file ?? '';
  const copy = `${STORE}${instance.customer_id}/pdf/${activity_id}_${findPerson(instance, userId).login}.pdf`;
  instance.reader_copies[copy] ??= file;
  return copy;
}

/** The path of the document that a copy was made of. */
export const documentOf = (instances: Instance[], path: string): string | undefined =>
  instances
    .find(({ customer_id }) => path.startsWith(`${customer_id}/pdf/`))
    ?.reader_copies[STORE + path]?.slice(STORE.length);
