import get from 'es-toolkit/compat/get';
import { countLayersOfType } from '~/core/trackMap/catalogue';
import type { NewLayers, TrackLayer, TrackLayerType } from '~/core/trackMap/layers';

const ALPHABET = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789';
const ID_LENGTH = 12;

const newLayerId = () =>
  Array.from({ length: ID_LENGTH }, () => ALPHABET[Math.floor(Math.random() * ALPHABET.length)]).join('');

/** Numbers the pins that open modules: the first one opens the track's first module, and so on. */
function renumberRoundPins(layers: TrackLayer[]): TrackLayer[] {
  let roundOrder = 0;
  return layers.map((layer) => {
    if (layer.type !== 'pin' || layer.attr.action.id !== 'goRound') return layer;
    roundOrder += 1;
    const { action } = layer.attr;
    if (action.roundOrder === roundOrder) return layer;
    return { ...layer, attr: { ...layer.attr, action: { ...action, roundOrder } } };
  });
}

/** Adds a new layer, or one from a stored map. Either gets a new id and number. */
export function addTrackLayer(
  layers: TrackLayer[],
  layer: TrackLayer | NewLayers[TrackLayerType],
): TrackLayer[] {
  const countType = countLayersOfType(layers, layer.type) + 1;
  const label = `${layer.label.replace(/ \(.*/, '')} (${countType})`;
  return renumberRoundPins([...layers, { ...layer, label, layerId: newLayerId(), countType } as TrackLayer]);
}

export const removeTrackLayer = (layers: TrackLayer[], layerId: string) =>
  renumberRoundPins(layers.filter((layer) => layer.layerId !== layerId));

export const replaceTrackLayer = (layers: TrackLayer[], layer: TrackLayer) =>
  renumberRoundPins(layers.map((old) => (old.layerId === layer.layerId ? layer : old)));

type Fields = Record<string, unknown>;

function withValue(
  record: Fields | null | undefined,
  [name = '', ...path]: string[],
  value: unknown,
): Fields {
  return { ...record, [name]: path.length ? withValue(record?.[name] as Fields, path, value) : value };
}

/** Reads an attribute of a layer by its path, such as "action.trackId". */
export const getLayerAttr = (layer: TrackLayer, path: string): unknown => get(layer.attr, path);

/**
 * Returns a copy of a layer with a changed attribute. Shares all other values, because pictures are large.
 */
export const setLayerAttr = <Layer extends TrackLayer>(
  layer: Layer,
  path: string,
  value: unknown,
): Layer => ({
  ...layer,
  attr: withValue({ ...layer.attr }, path.split('.'), value),
});
