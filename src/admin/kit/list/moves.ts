import { isEqual, without } from 'es-toolkit';

/** A record that was moved, and the order of the listed records after the move. */
export interface Move<Id> {
  moved: Id;
  order: Id[];
}

/** Finds the record that was moved between two orders of a list. */
export function findMove<Id>(before: Id[], order: Id[]): Move<Id> | undefined {
  const place = order.findIndex((id, index) => id !== before[index]);
  const [up, down] = [order[place], before[place]];
  if (up === undefined || down === undefined) return;
  return { moved: isEqual(without(before, up), without(order, up)) ? up : down, order };
}

function put<Id>(ids: Id[], { moved, order }: Move<Id>): Id[] {
  if (!ids.includes(moved)) return ids;
  const others = without(ids, moved);
  const place = order.indexOf(moved);
  const isThere = (id: Id) => others.includes(id);
  const before = order.slice(0, place).findLast(isThere);
  const behind = order.slice(place + 1).find(isThere);
  const next = before === undefined ? others.indexOf(behind as Id) : others.indexOf(before) + 1;
  return others.toSpliced(Math.max(0, next), 0, moved);
}

/**
 * Applies an administrator's moves to the order that is stored now, which others may have changed. Each moved
 * record goes behind its new neighbour. The result lacks records that the list doesn't show.
 */
export function repeatMoves<Id>(moves: Move<Id>[], stored: Id[]): Id[] {
  const shown = new Set(moves.at(-1)?.order);
  return moves.reduce(
    put,
    stored.filter((id) => shown.has(id)),
  );
}
