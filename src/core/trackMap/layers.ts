/** A position or a size on the map, in pixels; a text if people have typed it. */
export type Pixels = number | string;

export const numberOf = (value: Pixels | null | undefined) => Number.parseFloat(String(value)) || 0;

/** A picture as a data URL; empty if there is none. */
type Picture = string;

export interface BackgroundAttributes {
  desktopBgBinary: Picture;
  /** original size of the picture */
  desktopBgWidth: number | null;
  desktopBgHeight: number | null;
  desktopFitHorizontal: boolean;
  desktopFitVertical: boolean;
  /** true to make the page as large as the picture */
  desktopFillMaximumImageSize: boolean;
  mobileBgBinary: Picture;
  mobileBgWidth: number | null;
  mobileBgHeight: number | null;
  mobileAllowScrollHorizontal: boolean;
  mobileAllowScrollVertical: boolean;
}

/** Attributes of the background, as far as they are known. */
export type MapBackground = Partial<BackgroundAttributes>;

interface Places {
  desktopX: Pixels;
  desktopY: Pixels;
  mobileX: Pixels;
  mobileY: Pixels;
  /**
   * false if the place on phones was computed from the one on large screens. Older maps don't tell: there,
   * only 0/0 means that nobody has chosen a place.
   */
  isMobilePlaceChosen?: boolean;
}

export type PinShapeId = 'default' | 'hotspot' | 'image' | 'imageByStatus';

/** The shape of a pin on the map. Without a size, or with 0, the default size applies. */
export interface PinShape {
  id: PinShapeId;
  width?: Pixels;
  height?: Pixels;
  mobileWidth?: Pixels;
  mobileHeight?: Pixels;
  imageBinary?: Picture;
  /** a picture for each status of the module, by the style class of the status */
  imageBinaryByStatus?: Record<string, Picture | null>;
}

export type PinActionId =
  'goRound' | 'goTrack' | 'goCompetition' | 'goExternalUrl' | 'goLeaderboard' | 'goInternalUrl';

/**
 * The target of a click on a pin. Fields of another kind of target may be filled, too, because people can
 * change their choice.
 */
export interface PinAction {
  id: PinActionId;
  /** number of the module in the track, from 1 */
  roundOrder?: number;
  trackId?: string | number;
  /** empty for the map's own environment */
  competitionId?: string | number;
  url?: string;
}

export interface PinAttributes extends Places {
  name: string;
  shape: PinShape;
  /** true to show the learner's progress in the linked track */
  showTrackProgress: boolean;
  showStatusIcon: boolean;
  showRoundNumber: boolean;
  action: PinAction;
  allowDelete: boolean;
}

interface ProgressBarAttributes extends Places {
  name: string;
  shape: { id: string; width: Pixels; height: Pixels };
  /** colour of the completed part of the bar, as six hexadecimal digits */
  color1: string;
  /** colour of the rest of the bar */
  color2: string;
}

interface TrackConfigAttributes {
  /** true to show the remaining hours or days instead of dates */
  showBrieflyInfo: boolean;
  customCss: string;
}

interface AttributesByType {
  background: BackgroundAttributes;
  pin: PinAttributes;
  progressBar: ProgressBarAttributes;
  trackConfig: TrackConfigAttributes;
}

export type TrackLayerType = keyof AttributesByType;

/** Start values of a new layer. The order of the fields matters, because layers are stored this way. */
interface LayerTemplate<Type extends TrackLayerType> {
  type: Type;
  /** type and number of the layer, such as "Pino (1)" */
  label: string;
  attr: AttributesByType[Type];
  /** false if the layer must not be deleted */
  allowDelete?: boolean;
  /** highest number of layers of this type in a map; no limit if missing */
  max?: number;
}

export type NewLayers = { [Type in TrackLayerType]: LayerTemplate<Type> };

export interface LayerOf<Type extends TrackLayerType> extends LayerTemplate<Type> {
  layerId: string;
  /** number of the layer among those of its type */
  countType: number;
}

/** A part of a map. Later layers cover earlier ones. */
export type TrackLayer = { [Type in TrackLayerType]: LayerOf<Type> }[TrackLayerType];

export const isLayer = <Type extends TrackLayerType>(
  layer: TrackLayer | undefined,
  type: Type,
): layer is Extract<TrackLayer, { type: Type }> => layer?.type === type;

export const findLayer = <Type extends TrackLayerType>(layers: TrackLayer[], type: Type) =>
  layers.find((layer): layer is Extract<TrackLayer, { type: Type }> => isLayer(layer, type));

/** Removes incomplete layers of a stored map, which cannot be drawn. */
export const wholeLayers = (stored: unknown[]) =>
  stored.filter((value): value is TrackLayer => {
    const { type, attr } = (value ?? {}) as Partial<TrackLayer>;
    if (typeof attr !== 'object' || attr === null) return false;
    return type !== 'pin' || Boolean('action' in attr && attr.action && 'shape' in attr && attr.shape);
  });
