import type { AvatarItem } from '~/core/avatar/avatarItem';
import type { AvatarLayer } from './itemPictures';

/**
 * An item's picture consists of six frames side by side, such as its fill and its outline. Drawn over each
 * other in this order, they make the item.
 */
const FRAMES = ['bg', 'fill', 'shadow', 'light', 'stroke', 'fg'] as const;

/** Frames that lighten or darken the frames below them instead of covering them. */
const BLENDED: readonly string[] = ['shadow', 'stroke'];

const cssColor = (color: string) => `#${color === '0' ? '000000' : color}`;

const isHidden = ({ display }: AvatarItem) => String(display).toLowerCase() === 'false';

function createCanvas(width: number, height: number) {
  const canvas = document.createElement('canvas');
  Object.assign(canvas, { width, height });
  return canvas;
}

function drawFrame(context: CanvasRenderingContext2D, picture: HTMLImageElement, frame: number) {
  const { width, height } = context.canvas;
  const frameWidth = picture.naturalWidth / FRAMES.length;
  const source = [frame * frameWidth, 0, frameWidth, picture.naturalHeight] as const;
  context.drawImage(picture, ...source, 0, 0, width, height);
}

/** Draws a frame in the given colour. The light and dark parts of the frame stay visible. */
function tintedFrame(size: HTMLCanvasElement, picture: HTMLImageElement, frame: number, color: string) {
  const canvas = createCanvas(size.width, size.height);
  const context = canvas.getContext('2d');
  if (!context) return canvas;
  drawFrame(context, picture, frame);
  context.globalCompositeOperation = 'multiply';
  context.fillStyle = cssColor(color);
  context.fillRect(0, 0, canvas.width, canvas.height);
  // Removes the colour outside the frame's shape.
  context.globalCompositeOperation = 'destination-in';
  drawFrame(context, picture, frame);
  return canvas;
}

/** Replaces the canvas's content by an avatar, drawn from the back layer to the front. */
export function drawAvatar(canvas: HTMLCanvasElement, layers: AvatarLayer[], showsHidden = false) {
  const context = canvas.getContext('2d');
  if (!context) return;
  context.clearRect(0, 0, canvas.width, canvas.height);
  for (const { item, picture } of layers) {
    if (!picture || (isHidden(item) && !showsHidden)) continue;
    for (const [place, frame] of FRAMES.entries()) {
      context.globalCompositeOperation = BLENDED.includes(frame) ? 'overlay' : 'source-over';
      if (frame === 'fill' && item.color) {
        context.drawImage(tintedFrame(canvas, picture, place, item.color), 0, 0);
      } else drawFrame(context, picture, place);
    }
  }
  context.globalCompositeOperation = 'source-over';
}

/** An avatar as a PNG data URL. */
export function avatarAsPng(layers: AvatarLayer[], width: number, height: number, showsHidden = false) {
  const canvas = createCanvas(width, height);
  drawAvatar(canvas, layers, showsHidden);
  return canvas.toDataURL('image/png');
}
