import type { CSSProperties } from 'react';

/** Companies' own style sheets use both names. */
const FIELD_BLOCKS = ['FormEngine__Field', 'FormRedux__Field'];

/**
 * The style class and width of a form element: a number is its share of the row in percent, a text its
 * maximum width.
 */
export function cellProps(gridSize: number | string | undefined) {
  const isShare = typeof gridSize === 'number';
  return {
    className: FIELD_BLOCKS.flatMap((block) =>
      gridSize === undefined ? block : [block, `${block}--${gridSize}`],
    ).join(' '),
    style: (isShare ? { '--share': gridSize } : { maxWidth: gridSize }) as CSSProperties,
  };
}
