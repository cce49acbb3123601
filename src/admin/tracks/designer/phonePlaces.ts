import { clamp, isEqual } from 'es-toolkit';
import { getLayerAttr, setLayerAttr } from '~/admin/tracks/designer/layerList';
import { fullPictureSize, largeMapSize } from '~/core/trackMap/largeMap';
import { findLayer, isLayer, numberOf, type TrackLayer } from '~/core/trackMap/layers';
import { mobileMapSize } from '~/core/trackMap/mobileMap';

type Placed = Extract<TrackLayer, { type: 'pin' | 'progressBar' }>;

/** Size of pins without a size of their own, as in the style sheet of the map's page. */
const PIN = 45;
const PROGRESS_BAR = { width: 200, height: 16 };

function sizeOnPhone(layer: Placed) {
  if (layer.type === 'progressBar') return PROGRESS_BAR;
  const { id, mobileWidth, mobileHeight } = layer.attr.shape;
  if (id === 'default') return { width: PIN, height: PIN };
  return { width: numberOf(mobileWidth) || PIN, height: numberOf(mobileHeight) || PIN };
}

/** New layers have the number 0 for both coordinates. A typed 0 is a text. */
const needsPlace = (layer: TrackLayer): layer is Placed =>
  (isLayer(layer, 'pin') || isLayer(layer, 'progressBar')) &&
  layer.attr.mobileX === 0 &&
  layer.attr.mobileY === 0;

/**
 * Gives pins and progress bars without a place on phones the one that they have on large screens, in
 * proportion to the sizes of the two maps.
 */
export function placeOnPhones(layers: TrackLayer[], isExpanded: boolean): TrackLayer[] {
  const background = findLayer(layers, 'background')?.attr;
  const large = fullPictureSize(background) ?? largeMapSize(isExpanded);
  const phone = mobileMapSize(background);
  return layers.map((layer) => {
    if (!needsPlace(layer)) return layer;
    const { desktopX, desktopY } = layer.attr;
    const { width, height } = sizeOnPhone(layer);
    const x = Math.round((numberOf(desktopX) * phone.width) / large.width);
    const y = Math.round((numberOf(desktopY) * phone.height) / large.height);
    const mobileX = clamp(x, 0, Math.max(phone.width - width, 0));
    const mobileY = clamp(y, 0, Math.max(phone.height - height, 0));
    return { ...layer, attr: { ...layer.attr, mobileX, mobileY } } as TrackLayer;
  });
}

const phonePlaceOf = (layer: TrackLayer) =>
  ['mobileX', 'mobileY'].map((coordinate) => getLayerAttr(layer, coordinate));

/**
 * Edits the map as phones show it. Layers without a place on phones get one only if the edit moves them.
 * Otherwise they go on following the large screen, and stay inside the map when they grow.
 */
export function editOnPhones(
  layers: TrackLayer[],
  edit: (layers: TrackLayer[]) => TrackLayer[],
  isExpanded: boolean,
): TrackLayer[] {
  const placed = placeOnPhones(layers, isExpanded);
  const following = placed.filter((_, index) => needsPlace(layers[index]!));
  return edit(placed).map((layer) => {
    const before = following.find(({ layerId }) => layerId === layer.layerId);
    const isMoved = !before || !isEqual(phonePlaceOf(before), phonePlaceOf(layer));
    return isMoved ? layer : setLayerAttr(setLayerAttr(layer, 'mobileX', 0), 'mobileY', 0);
  });
}
