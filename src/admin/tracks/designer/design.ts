import { createContext, useContext } from 'react';
import { replaceTrackLayer } from '~/admin/tracks/designer/layerList';
import { TYPE_NAMES } from '~/core/trackMap/catalogue';
import type { TrackLayer } from '~/core/trackMap/layers';
import { useTranslate } from '~/core/translation/translate';

export interface Device {
  width: number;
  height: number;
}

/** Phone screens for the preview. Pictures for phones should have the size of the first one. */
export const DEVICES: Device[] = [
  { width: 414, height: 736 },
  { width: 360, height: 640 },
  { width: 375, height: 667 },
  { width: 390, height: 844 },
  { width: 430, height: 932 },
];

/** A map that may replace the open one, and the question to ask before. */
export interface Replacement {
  /** translation keys */
  title: string;
  question: string;
  make: () => Promise<TrackLayer[]>;
}

/** The open map, with the selected layer and the chosen screen. */
export interface Design {
  layers: TrackLayer[];
  /** the map as it is stored, with a place on phones for each pin */
  placed: TrackLayer[];
  change: (edit: (layers: TrackLayer[]) => TrackLayer[]) => void;
  offerReplacement: (replacement: Replacement) => void;
  selected: TrackLayer | undefined;
  select: (layerId?: string) => void;
  /**
   * phone whose places and sizes are edited, by its number in the list of phones; undefined for a large
   * screen
   */
  device: number | undefined;
  setDevice: (device?: number) => void;
}

export const DesignContext = createContext<Design | undefined>(undefined);

export function useDesign(): Design {
  const design = useContext(DesignContext);
  if (!design) throw new Error('This part stands in the designer of a track.');
  return design;
}

/**
 * Returns a function that changes a layer. The change starts from the newest state, because people may have
 * edited the layer while a picture was being read.
 */
export function useLayerChange(layerId: string) {
  const { change } = useDesign();
  return (edit: (layer: TrackLayer) => TrackLayer) =>
    change((layers) => {
      const layer = layers.find((one) => one.layerId === layerId);
      return layer ? replaceTrackLayer(layers, edit(layer)) : layers;
    });
}

export function useLayerName() {
  const t = useTranslate();
  return ({ type, countType }: TrackLayer) => `${t(TYPE_NAMES[type])} (${countType})`;
}
