/** Measured from the top left corner of the page. What people have typed is stored as a text. */
export type Pixels = number | string;

/** A picture as a data URL; empty without one. */
type Picture = string;

export interface BackgroundAttributes {
  desktopBgBinary: Picture;
  /** the picture's own size */
  desktopBgWidth: number | null;
  desktopBgHeight: number | null;
  desktopFitHorizontal: boolean;
  desktopFitVertical: boolean;
  /** the page becomes as large as the picture */
  desktopFillMaximumImageSize: boolean;
  mobileBgBinary: Picture;
  mobileBgWidth: number | null;
  mobileBgHeight: number | null;
  mobileAllowScrollHorizontal: boolean;
  mobileAllowScrollVertical: boolean;
}

interface Places {
  desktopX: Pixels;
  desktopY: Pixels;
  mobileX: Pixels;
  mobileY: Pixels;
}

export type PinShapeId = 'default' | 'hotspot' | 'image' | 'imageByStatus';

/** A size that is absent or 0 leaves the pin as large as the usual one. */
export interface PinShape {
  id: PinShapeId;
  width?: Pixels;
  height?: Pixels;
  mobileWidth?: Pixels;
  mobileHeight?: Pixels;
  imageBinary?: Picture;
  /** by style class of the module's state */
  imageBinaryByStatus?: Record<string, Picture | null>;
}

export type PinActionId =
  'goRound' | 'goTrack' | 'goCompetition' | 'goExternalUrl' | 'goLeaderboard' | 'goInternalUrl';

/** Another action leaves the fields of the one before as they are. */
export interface PinAction {
  id: PinActionId;
  /** which module of the track it opens, from 1 on */
  roundOrder?: number;
  trackId?: string | number;
  /** empty for the environment that the map is in */
  competitionId?: string | number;
  url?: string;
}

export interface PinAttributes extends Places {
  name: string;
  shape: PinShape;
  /** how far the learner is in the track that the pin leads to */
  showTrackProgress: boolean;
  showStatusIcon: boolean;
  showRoundNumber: boolean;
  action: PinAction;
  allowDelete: boolean;
}

export interface ProgressBarAttributes extends Places {
  name: string;
  shape: { id: string; width: Pixels; height: Pixels };
  /** of the filled part, as six digits without "#" */
  color1: string;
  /** of the bar */
  color2: string;
}

export interface TrackConfigAttributes {
  /** tells the hours or days that are left in place of dates */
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

/** What every new layer of a type begins with, its fields in the order in which they are stored. */
export interface LayerTemplate<Type extends TrackLayerType> {
  type: Type;
  /** of a layer in a map: the type's name and its count, as in "Pino (1)" */
  label: string;
  attr: AttributesByType[Type];
  /** layers can be deleted unless this is false */
  allowDelete?: boolean;
  /** how many of its type a map may have; any number when absent */
  max?: number;
}

export type NewLayers = { [Type in TrackLayerType]: LayerTemplate<Type> };

export interface LayerOf<Type extends TrackLayerType> extends LayerTemplate<Type> {
  layerId: string;
  /** how many of its type there were when it was added */
  countType: number;
}

/** A part of a track that is drawn as a map. Those that come later in the list lie above the others. */
export type TrackLayer = { [Type in TrackLayerType]: LayerOf<Type> }[TrackLayerType];

export const isLayer = <Type extends TrackLayerType>(
  layer: TrackLayer | undefined,
  type: Type,
): layer is Extract<TrackLayer, { type: Type }> => layer?.type === type;

export const findLayer = <Type extends TrackLayerType>(layers: TrackLayer[], type: Type) =>
  layers.find((layer): layer is Extract<TrackLayer, { type: Type }> => isLayer(layer, type));

/** Layers of a stored map, without those that can't be drawn. */
export const wholeLayers = (stored: unknown[]) =>
  stored.filter((value): value is TrackLayer => {
    const { type, attr } = (value ?? {}) as Partial<TrackLayer>;
    if (typeof attr !== 'object' || attr === null) return false;
    return type !== 'pin' || Boolean('action' in attr && attr.action && 'shape' in attr && attr.shape);
  });
