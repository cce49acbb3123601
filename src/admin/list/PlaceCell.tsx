import { clamp } from 'es-toolkit';
import { NumberCell } from './NumberCell';

interface PlaceCellProps {
  data: { order: number };
  /** tells what is typed here, and for which row */
  nameOf: (row: object) => string;
  /** how many places there are */
  count: number;
  onMove: (row: object, place: number) => void;
}

/** A row's place in a list of several pages: typing another one moves it there. */
export const PlaceCell = ({ data, nameOf, count, onMove }: PlaceCellProps) => (
  <NumberCell
    id={`place-${data.order}`}
    label={nameOf(data)}
    min={1}
    max={count}
    isWhole
    value={data.order}
    onSave={async (typed) => typed !== null && onMove(data, clamp(typed, 1, count))}
  />
);
