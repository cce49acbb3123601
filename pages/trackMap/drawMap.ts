/*
 * Draws the map's layers and updates them on later calls. drawMap takes the layers in their given
 * order, drawLayer finds or creates the element of each visible one and has it filled according to
 * its type, and `arrange` receives the resulting list. Elements are kept by layer id, so a redraw
 * changes them instead of starting anew. The window's width at that moment decides between mobile
 * and desktop values.
 */
import { type LayerOf, numberOf, type TrackLayer } from '~/core/trackMap/layers';
import { isMobileMap } from '~/core/trackMap/mobileMap';
import { drawPin } from './drawPin';
import { arrange, block, setPicture } from './elements';
import { isRoundPin, roundOf, type TrackMap, textOf } from './map';
import { backgroundOf, colorOf, pictureOf } from './pixels';
import { progressOf } from './progress';
import { isHidden } from './status';

/**
 * Dragging asks this function, too, so a dropped layer's position goes into the same fields that
 * drawing reads.
 */
export const isMobile = () => isMobileMap(window.innerWidth || document.documentElement.clientWidth);

function drawBackground(element: HTMLElement, { attr }: LayerOf<'background'>) {
  const { picture, width, height, size, canScrollAcross, canScrollDown } = backgroundOf(attr, isMobile());
  element.className = 'background';
  setPicture(element, pictureOf(picture));
  Object.assign(element.style, { width, height, backgroundSize: size });
  // The classes sit on the root element because scrolling concerns the whole page. Both are set or
  // removed each time, so nothing is left of an earlier background.
  const { classList } = document.documentElement;
  classList.toggle('disable-horizontal-scroll', !canScrollAcross);
  classList.toggle('disable-vertical-scroll', !canScrollDown);
}

function drawProgress(element: HTMLElement, map: TrackMap, { attr, layerId }: LayerOf<'progressBar'>) {
  const progress = progressOf(map);
  // Reuse the inner bar on a redraw, or a second one would be added.
  const filled = element.firstElementChild ?? element.appendChild(block('progressBar__progress'));
  element.id = `layer${layerId}`;
  element.className = 'progressBar unselectable';
  element.style.backgroundColor = colorOf(attr.color2);
  element.setAttribute('role', 'progressbar');
  element.setAttribute('aria-label', map.isPreview ? attr.name : textOf(map, 'vyx.trackmap.progress'));
  if (progress !== undefined) element.setAttribute('aria-valuenow', String(progress));
  // Undefined means that the progress is unknown and shows no text, while 0 is shown as "0%"
  // without a color.
  filled.textContent = progress === undefined ? '' : `${progress}%`;
  Object.assign((filled as HTMLElement).style, {
    width: `${progress ?? 0}%`,
    backgroundColor: progress ? colorOf(attr.color1) : 'transparent',
  });
}

/**
 * A layer that gets hidden keeps its entry, so it returns with the same element and the status
 * that drawPin has stored there.
 */
const elements = new Map<string, HTMLElement>();

function drawLayer(map: TrackMap, layer: TrackLayer): HTMLElement[] {
  if (layer.type === 'trackConfig' || isHidden(map, layer)) return [];
  const element = elements.get(layer.layerId) ?? block('');
  elements.set(layer.layerId, element);
  // allowDragging reads this attribute to learn which layer was grabbed.
  element.setAttribute('js-layerid', layer.layerId);
  if (layer.type === 'background') {
    drawBackground(element, layer);
    return [element];
  }
  if (layer.type === 'pin') drawPin(element, map, layer, isMobile());
  else drawProgress(element, map, layer);
  const { desktopX, desktopY, mobileX, mobileY } = layer.attr;
  element.style.left = `${numberOf(isMobile() ? mobileX : desktopX)}px`;
  element.style.top = `${numberOf(isMobile() ? mobileY : desktopY)}px`;
  element.draggable = map.isPreview;
  return [element];
}

/** Whether a pin leads to a module that the learner can play now. */
const isNext = (map: TrackMap) => (layer: TrackLayer) =>
  isRoundPin(layer) && ['current', 'not_started'].includes(roundOf(map, layer)?.status ?? '');

/** Draws the layers from bottom to top, with `last` above all. */
export function drawMap(root: HTMLElement, map: TrackMap, last: HTMLElement) {
  arrange(root, [...map.layers.flatMap((layer) => drawLayer(map, layer)), last]);
  // Mark the pin after drawing, because drawPin rewrites the class names and so clears an earlier
  // mark. Only the first match is marked.
  const next = map.isPreview ? undefined : map.layers.find(isNext(map));
  elements.get(next?.layerId ?? '')?.classList.add('pin--next');
}
