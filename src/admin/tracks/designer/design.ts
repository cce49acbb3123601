import { createContext, useContext } from 'react';
import { TYPE_NAMES } from '~/core/trackMap/catalogue';
import { replaceTrackLayer } from '~/core/trackMap/layerList';
import type { TrackLayer } from '~/core/trackMap/layers';
import { useTranslate } from '~/core/translation/translate';

export interface Device {
  width: number;
  height: number;
}

/** Screens of phones, the first as large as their pictures should be. On wider ones the page shows its other places. */
export const DEVICES: Device[] = [
  { width: 414, height: 736 },
  { width: 360, height: 640 },
  { width: 375, height: 667 },
  { width: 390, height: 844 },
  { width: 430, height: 932 },
];

/** What would take the place of the whole map, and what to ask before it does. */
export interface Replacement {
  /** keys of texts */
  title: string;
  question: string;
  make: () => Promise<TrackLayer[]>;
}

/** The map that is being drawn, and how it is looked at. */
export interface Design {
  layers: TrackLayer[];
  change: (edit: (layers: TrackLayer[]) => TrackLayer[]) => void;
  offerReplacement: (replacement: Replacement) => void;
  selected: TrackLayer | undefined;
  select: (layerId?: string) => void;
  /** index of the phone for which places and sizes are edited; nothing for a large screen */
  device: number | undefined;
  setDevice: (device?: number) => void;
}

export const DesignContext = createContext<Design | undefined>(undefined);

export function useDesign(): Design {
  const design = useContext(DesignContext);
  if (!design) throw new Error('This part stands in the designer of a track.');
  return design;
}

/** Changes a layer as it is by then: a picture takes its time to be read. */
export function useLayerChange(layerId: string) {
  const { change } = useDesign();
  return (edit: (layer: TrackLayer) => TrackLayer) =>
    change((layers) => {
      const layer = layers.find((one) => one.layerId === layerId);
      return layer ? replaceTrackLayer(layers, edit(layer)) : layers;
    });
}

/** A layer's name in the reader's language. */
export function useLayerName() {
  const t = useTranslate();
  return ({ type, countType }: TrackLayer) => `${t(TYPE_NAMES[type])} (${countType})`;
}
