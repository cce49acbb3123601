import { useEffect, useMemo, useRef, useState } from 'react';
import { logFailure } from '~/core/log';
import { type AppThunk, useAppDispatch } from '~/core/store/store';
import { findMove, type Move, repeatMoves } from './moves';

type Placed = { order: number };

/** Applies the moves made in the list to the order that is stored now. */
export type Reorder<Id> = (stored: Id[]) => Id[];

interface RecordOrder<Row extends Placed, Id extends keyof Row> {
  /** records in their stored order */
  rows: Row[];
  id: Id;
  /**
   * saves the order that `reorder` returns for the stored one; shows its own error message before it rejects
   */
  save: (reorder: Reorder<Row[Id]>) => AppThunk<Promise<unknown>>;
  /** reloads the rows after a save; left out if `save` reloads them itself */
  reload?: () => AppThunk<Promise<unknown>>;
}

/**
 * Lets people move further records while earlier moves are being saved. The list shows the new order at once,
 * and the stored one again after a failure.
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
  /** what people have moved since the stored order was last loaded */
  const moves = useRef<Move<Row[Id]>[]>([]);
  /**
   * `undefined` once the list is closed: the store then holds the rows of the next list, which a reload would
   * replace
   */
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
      await dispatch(last).catch(logFailure);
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
