/*
 * Checks how lists of layers are numbered, which types remain on offer, and how single attributes
 * are changed. The maps are built with the real catalogue and addTrackLayer, so labels, ids and
 * modules come from the same code that the designer uses.
 */
import { expect, it } from 'vitest';
import { availableLayerTypes, newTrackLayer } from '~/core/trackMap/catalogue';
import type { TrackLayer, TrackLayerType } from '~/core/trackMap/layers';
import { addTrackLayer, getLayerAttr, removeTrackLayer, replaceTrackLayer, setLayerAttr } from './layerList';

/**
 * Adds the layers one by one to an empty list, since each number depends on the layers before it.
 */
const mapOf = (...types: TrackLayerType[]) =>
  types.reduce<TrackLayer[]>((layers, type) => addTrackLayer(layers, newTrackLayer(type)), []);

const labelsOf = (layers: TrackLayer[]) => layers.map(({ label }) => label);
const modulesOf = (layers: TrackLayer[]) =>
  layers.map((layer) => (layer.type === 'pin' ? layer.attr.action.roundOrder : undefined));

it('numbers layers by their type, and continues after a removed one', () => {
  const layers = mapOf('pin', 'background', 'pin', 'pin');
  expect(labelsOf(layers)).toEqual(['Pino (1)', 'Plano de fundo (1)', 'Pino (2)', 'Pino (3)']);
  expect(new Set(layers.map(({ layerId }) => layerId)).size).toBe(4);

  // Two pins remain, so the added one gets 2 + 1 = 3. Its old "(1)" is cut from the label first,
  // and the label does not become "Pino (1) (3)".
  const fewer = removeTrackLayer(layers, layers[0]!.layerId);
  expect(labelsOf(addTrackLayer(fewer, layers[0]!)).at(-1)).toBe('Pino (3)');
});

it('offers a further layer only of types that a map may have several of', () => {
  const typesFor = (layers?: TrackLayer[]) => availableLayerTypes(layers).map(({ value }) => value);
  expect(typesFor()).toEqual(['background', 'pin', 'progressBar', 'trackConfig']);
  expect(typesFor(mapOf('background', 'progressBar', 'trackConfig', 'pin'))).toEqual(['pin']);
});

it('renumbers the modules of the pins after each change to the layers', () => {
  const [first, second, third] = mapOf('pin', 'pin', 'pin') as [TrackLayer, TrackLayer, TrackLayer];
  // A pin that no longer opens a module keeps its old roundOrder of 2 but is skipped in counting.
  // The third pin therefore moves up from 3 to 2, and to 1 once the first is removed.
  const leadsElsewhere = setLayerAttr(second, 'action.id', 'goTrack');
  const layers = replaceTrackLayer([first, second, third], leadsElsewhere);
  expect(modulesOf(layers)).toEqual([1, 2, 2]);
  expect(modulesOf(removeTrackLayer(layers, first.layerId))).toEqual([2, 1]);
  // An unknown id replaces nothing and adds nothing.
  expect(replaceTrackLayer(layers, { ...first, layerId: 'gone' })).toEqual(layers);
});

it('setLayerAttr changes one attribute in a copy of the layer', () => {
  const [pin] = mapOf('pin') as [TrackLayer];
  // Only dots separate the steps of a path, so the hyphenated status is a single key at the third
  // level.
  const path = 'shape.imageBinaryByStatus.status-fora-prazo';
  expect(getLayerAttr(pin, path)).toBeUndefined();
  const changed = setLayerAttr(pin, path, 'data:image/png;base64,AA==');
  expect(getLayerAttr(changed, path)).toBe('data:image/png;base64,AA==');
  // A neighbouring value on the same path must survive the copy.
  expect(getLayerAttr(changed, 'shape.id')).toBe('default');
  // The original pin has to stay as it was, because the change is made in copied records.
  expect(getLayerAttr(pin, path)).toBeUndefined();
});
