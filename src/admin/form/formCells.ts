import type { CSSProperties } from 'react';

/** Where an element lies in its form: a number is its share of the row in percent, a text its greatest width. */
export function cellProps(gridSize: number | string | undefined) {
  const isShare = typeof gridSize === 'number';
  return {
    className:
      gridSize === undefined ? 'FormEngine__Field' : `FormEngine__Field FormEngine__Field--${gridSize}`,
    style: (isShare ? { '--share': gridSize } : { maxWidth: gridSize }) as CSSProperties,
  };
}
