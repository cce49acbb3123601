import { mapValues } from 'es-toolkit';
import type { MiddlewareHandler } from 'hono';

/**
 * Replaces every empty list by null. In the last record of each list, replaces the other lists, too, because
 * some are never empty in the demo data.
 */
function withNullLists(value: unknown, isInLastRecord = false): unknown {
  if (Array.isArray(value)) {
    if (isInLastRecord || value.length === 0) return null;
    return value.map((record, place) => withNullLists(record, place === value.length - 1));
  }
  if (typeof value !== 'object' || value === null) return value;
  return mapValues(value, (part) => withNullLists(part, isInLastRecord));
}

/** Switch that makes the services send null for lists, as some do in production. */
export class NullLists {
  isOn = false;

  middleware: MiddlewareHandler = async (c, next) => {
    await next();
    if (!this.isOn || !c.res.headers.get('content-type')?.includes('json')) return;
    c.res = Response.json(withNullLists(await c.res.json()), c.res);
  };
}
