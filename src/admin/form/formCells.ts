import type { CSSProperties } from 'react';

/** Companies' style sheets know fields by both names. */
const FIELD_BLOCKS = ['FormEngine__Field', 'FormRedux__Field'];

/** Where an element lies in its form: a number is its share of the row in percent, a text its greatest width. */
export function cellProps(gridSize: number | string | undefined) {
  const isShare = typeof gridSize === 'number';
  return {
    className: FIELD_BLOCKS.flatMap((block) =>
      gridSize === undefined ? block : [block, `${block}--${gridSize}`],
    ).join(' '),
    style: (isShare ? { '--share': gridSize } : { maxWidth: gridSize }) as CSSProperties,
  };
}
