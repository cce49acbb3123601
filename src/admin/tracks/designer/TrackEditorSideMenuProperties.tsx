/*
 * Shows the fields that fit the type of the selected layer, under a heading with its name.
 * Backgrounds and pins have editors of their own that receive the layer, while the other types are
 * looked up in a table. The fields defined here find the selected layer through the design and
 * need only the path of an attribute.
 */
import { type ReactNode, useEffect, useRef } from 'react';
import { isLayer, type TrackLayer, type TrackLayerType } from '~/core/trackMap/layers';
import { useTranslate } from '~/core/translation/translate';
import { InputColor } from '~/shell/ui/inputs/InputColor';
import { TextArea } from '~/shell/ui/inputs/TextArea';
import { BackgroundProperties } from './BackgroundProperties';
import { useLayerName } from './design';
import { SwitchOfLayer, useAttribute } from './layerFields';
import { PinProperties } from './PinProperties';
import { PlaceOfLayer } from './PlaceOfLayer';

function ColorOfLayer({ path, label }: { path: string; label: string }) {
  const t = useTranslate();
  // Reads the selected layer from the design, so this works only inside the designer. A color that
  // is not set yet shows as an empty text.
  const { value, set } = useAttribute(path);
  return (
    <InputColor
      id={path}
      label={t(label)}
      value={String(value ?? '')}
      align="left"
      onChange={(_, color) => set(color.value)}
    />
  );
}

const ProgressBarProperties = () => (
  <>
    <ColorOfLayer path="color1" label="vyx.admin.TrackMap.Field.MainColor" />
    <ColorOfLayer path="color2" label="vyx.admin.TrackMap.Field.SecondColor" />
    <PlaceOfLayer />
  </>
);

/** Longest style sheet that a company can enter. */
const MAX_STYLES = 100_000;

function TrackConfigProperties() {
  const t = useTranslate();
  // A layer without styles gets an empty text below, which keeps the text area controlled from the
  // start.
  const { value, set } = useAttribute('customCss');
  return (
    <>
      <SwitchOfLayer
        path="showBrieflyInfo"
        label="vyx.admin.TrackMap.Field.BriefDates"
        help="vyx.admin.TrackMap.Field.BriefDatesHelp"
      />
      <TextArea
        id="customCss"
        label={t('vyx.admin.TrackMap.Field.CustomCss')}
        rows={4}
        maxLength={MAX_STYLES}
        spellCheck={false}
        value={String(value ?? '')}
        onChange={({ target }) => set(target.value)}
      />
    </>
  );
}

/**
 * Holds the types whose fields need no layer as a prop. A new type of layer has to be added here,
 * or the compiler complains.
 */
const PROPERTIES: Record<Exclude<TrackLayerType, 'background' | 'pin'>, () => ReactNode> = {
  progressBar: ProgressBarProperties,
  trackConfig: TrackConfigProperties,
};

/** Edits the properties of a layer. The preview shows every change at once. */
export function TrackEditorSideMenuProperties({ layer }: { layer: TrackLayer }) {
  const nameOf = useLayerName();
  const heading = useRef<HTMLHeadingElement>(null);
  // Runs once per mount. The side menu gives this component a key made of the layer's id and the
  // kind of screen, so selecting another layer mounts it anew and moves the focus again. The
  // heading can take the focus because of its tabIndex of -1.
  useEffect(() => {
    // If people selected the layer in the preview, the focus stays there.
    if (document.activeElement?.tagName !== 'IFRAME') heading.current?.focus();
  }, []);

  function renderFields() {
    if (isLayer(layer, 'background')) return <BackgroundProperties layer={layer} />;
    if (isLayer(layer, 'pin')) return <PinProperties layer={layer} />;
    // Backgrounds and pins have returned above, so the type is a key of the table. The cast tells
    // the compiler so.
    const Fields = PROPERTIES[layer.type as keyof typeof PROPERTIES];
    // Rendered as a component, not called, so that its hooks belong to it and not to this one.
    return <Fields />;
  }
  return (
    <div className="TrackEditorSideMenuProperties">
      <h2 ref={heading} tabIndex={-1}>
        {nameOf(layer)}
      </h2>
      {renderFields()}
    </div>
  );
}
