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

/**
 * Whether nobody has chosen a place. New layers have the number 0 for both coordinates; a typed 0 is a text.
 */
function needsPlace(layer: TrackLayer): layer is Placed {
  if (!isLayer(layer, 'pin') && !isLayer(layer, 'progressBar')) return false;
  const { mobileX, mobileY, isMobilePlaceChosen = mobileX !== 0 || mobileY !== 0 } = layer.attr;
  return !isMobilePlaceChosen;
}

/**
 * Places pins and progress bars on phones as on large screens, in proportion to the sizes of the two maps,
 * unless people have chosen a place for phones. The map's page needs these places, so they are stored as
 * well.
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
    return { ...layer, attr: { ...layer.attr, mobileX, mobileY, isMobilePlaceChosen: false } } as TrackLayer;
  });
}

const phonePlaceOf = (layer: TrackLayer) =>
  ['mobileX', 'mobileY'].map((coordinate) => getLayerAttr(layer, coordinate));

/**
 * Edits the map as phones show it. Layers that the edit moves keep their place from then on. All others go on
 * following the large screen, and stay inside the map when they grow.
 */
export function editOnPhones(
  layers: TrackLayer[],
  edit: (layers: TrackLayer[]) => TrackLayer[],
  isExpanded: boolean,
): TrackLayer[] {
  const placed = placeOnPhones(layers, isExpanded);
  return edit(placed).map((layer) => {
    const before = placed.find(({ layerId }) => layerId === layer.layerId);
    const isMoved = before && !isEqual(phonePlaceOf(before), phonePlaceOf(layer));
    return isMoved ? setLayerAttr(layer, 'isMobilePlaceChosen', true) : layer;
  });
}
