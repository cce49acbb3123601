import { clamp } from 'es-toolkit';
import type { ReactNode } from 'react';
import { NumberCell } from './NumberCell';

interface PlaceCellProps {
  data: { order: number };
  /** title of the column */
  title: ReactNode;
  /** number of rows in the whole list */
  count: number;
  onMove: (row: object, place: number) => void;
}

/** Shows a row's place in a list of several pages. Typing another number moves the row there. */
export const PlaceCell = ({ data, title, count, onMove }: PlaceCellProps) => (
  <NumberCell
    id={`place-${data.order}`}
    label={title}
    min={1}
    max={count}
    isWhole
    value={data.order}
    onSave={async (typed) => typed !== null && onMove(data, clamp(typed, 1, count))}
  />
);
