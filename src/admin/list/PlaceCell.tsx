import { clamp } from 'es-toolkit';
import type { ReactNode } from 'react';
import { NumberCell } from './NumberCell';

interface PlaceCellProps {
  data: { order: number };
  /** of the column */
  title: ReactNode;
  /** how many places there are */
  count: number;
  onMove: (row: object, place: number) => void;
}

/** A row's place in a list of several pages: typing another one moves it there. */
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
