import type { Meaning } from '../meanings';

const TILE = 8;
const INK = 'rgb(0 0 0 / 30%)';

/** The fill of an area: a plain colour, stripes for `dashed`, or dots for `dotted`. */
export function fillOf({ color, dashed, dotted }: Meaning): CanvasPattern | string {
  const tile = document.createElement('canvas');
  tile.width = TILE;
  tile.height = TILE;
  const drawing = tile.getContext('2d');
  if (!drawing || !(dashed || dotted)) return color;
  drawing.fillStyle = color;
  drawing.fillRect(0, 0, TILE, TILE);
  drawing.strokeStyle = INK;
  drawing.fillStyle = INK;
  if (dashed) {
    // Draw beyond the corners, so that the stripes of neighbouring tiles join.
    for (const shift of [-TILE, 0, TILE]) {
      drawing.moveTo(shift - 1, TILE + 1);
      drawing.lineTo(shift + TILE + 1, -1);
    }
    drawing.stroke();
  } else {
    drawing.arc(TILE / 2, TILE / 2, 1.3, 0, 2 * Math.PI);
    drawing.fill();
  }
  return drawing.createPattern(tile, 'repeat') ?? color;
}
