import { useEffect, useMemo, useRef, useState } from 'react';
import { getGeneralCatchError } from '~/core/errors';
import { type AppThunk, useAppDispatch } from '~/core/store/store';
import { findMove, type Move, repeatMoves } from './moves';

type Placed = { order: number };

/** Puts what people have moved in the list into the order in which the records are stored by now. */
export type Reorder<Id> = (stored: Id[]) => Id[];

interface RecordOrder<Row extends Placed, Id extends keyof Row> {
  /** as they are stored, in their order */
  rows: Row[];
  id: Id;
  /** gives them the places that `reorder` makes of the stored ones; rejects after it has told why it could not */
  save: (reorder: Reorder<Row[Id]>) => AppThunk<Promise<unknown>>;
  /** brings the rows up to date while people go on, where the save has not done so */
  reload?: () => AppThunk<Promise<unknown>>;
}

/**
 * Lets people move records one after the other, as fast as they like: the list shows the order that they have made, and the
 * newest is saved once the one before it is. After a failure the stored one stands there again.
 */
export function useRecordOrder<Row extends Placed, Id extends keyof Row>({
  rows,
  id,
  save,
  reload,
}: RecordOrder<Row, Id>) {
  const dispatch = useAppDispatch();
  const [made, setMade] = useState<Row[Id][]>();
  const newest = useRef<AppThunk<Promise<unknown>>>(undefined);
  /** since the stored order was last seen */
  const moves = useRef<Move<Row[Id]>[]>([]);
  /** none once the list has gone: its rows would take the place of others */
  const reloadShown = useRef<typeof reload>(undefined);
  useEffect(() => {
    reloadShown.current = reload;
    return () => {
      reloadShown.current = undefined;
    };
  }, [reload]);

  const shown = useMemo(() => {
    if (!made) return rows;
    const places = new Map(made.map((one, place) => [one, place]));
    const placeOf = (row: Row) => places.get(row[id]) ?? 0;
    return rows
      .toSorted((one, other) => placeOf(one) - placeOf(other))
      .map((row, place) => ({ ...row, order: rows[place]!.order }));
  }, [rows, made, id]);

  async function saveNewest() {
    for (let last = newest.current; last; last = newest.current === last ? undefined : newest.current) {
      await dispatch(last).catch(getGeneralCatchError);
      if (newest.current === last && reloadShown.current) await dispatch(reloadShown.current());
    }
    newest.current = undefined;
    moves.current = [];
    setMade(undefined);
  }
  function move(moved: Row[]) {
    const isSaving = newest.current !== undefined;
    const order = moved.map((row) => row[id]);
    const last = findMove(
      shown.map((row) => row[id]),
      order,
    );
    if (!last) return;
    const all = [...moves.current, last];
    moves.current = all;
    newest.current = save((stored) => repeatMoves(all, stored));
    setMade(order);
    if (!isSaving) saveNewest();
  }
  return { rows: shown, move };
}
