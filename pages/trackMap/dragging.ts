import type { TrackLayer } from '~/core/trackMap/layers';
import { isMobile } from './drawMap';

interface Grab {
  layerId: string;
  /** Distance from the dragged layer's top left corner to the pointer. */
  x: number;
  y: number;
}

/** A copy of the layer at another position. */
function moved<Layer extends TrackLayer>(layer: Layer, x: number, y: number): Layer {
  const place = isMobile() ? { mobileX: x, mobileY: y } : { desktopX: x, desktopY: y };
  return { ...layer, attr: { ...layer.attr, ...place } };
}

/** Lets administrators drag pins and the progress bar in a preview. */
export function allowDragging(
  container: HTMLElement,
  findLayer: (layerId: string) => TrackLayer | undefined,
  onDrop: (layer: TrackLayer) => void,
) {
  let grab: Grab | undefined;

  container.addEventListener('dragstart', (event) => {
    const element = (event.target as Element).closest('[js-layerid]');
    if (!element || !event.dataTransfer) return;
    const { left, top } = element.getBoundingClientRect();
    const layerId = element.getAttribute('js-layerid') ?? '';
    // Some browsers only start dragging if there is data.
    event.dataTransfer.setData('id', layerId);
    grab = { layerId, x: event.clientX - left, y: event.clientY - top };
  });
  container.addEventListener('dragover', (event) => event.preventDefault());
  container.addEventListener('dragend', () => {
    grab = undefined;
  });
  container.addEventListener('drop', (event) => {
    event.preventDefault();
    const layer = grab && findLayer(grab.layerId);
    if (!grab || !layer) return;
    const x = Math.round(event.clientX - grab.x + window.scrollX);
    const y = Math.round(event.clientY - grab.y + window.scrollY);
    onDrop(moved(layer, x, y));
  });
}
