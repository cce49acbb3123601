/*
 * Shows a row for each layer of the open map, where people select or delete it, and a control
 * below for adding one. Rows read the shared design and send their edits to it as functions of the
 * newest layers. The types on offer are worked out again from the current layers at each render,
 * so adding or deleting a layer can change what the control does.
 */
import { useState } from 'react';
import { addTrackLayer, removeTrackLayer } from '~/admin/tracks/designer/layerList';
import { safeAddress } from '~/core/addresses/addresses';
import { appConfig } from '~/core/config';
import { availableLayerTypes, newTrackLayer } from '~/core/trackMap/catalogue';
import type { TrackLayerType } from '~/core/trackMap/layers';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { IconClickable } from '~/shell/ui/buttons/IconClickable';
import { Help } from '~/shell/ui/dialogs/Help';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { NamedPart } from '~/shell/ui/display/PartName';
import { useDesign, useLayerName } from './design';

/**
 * The Record type makes the compiler demand a help text here for every new type of layer.
 */
const HELP: Record<TrackLayerType, string> = {
  background: 'vyx.trackEditorSideMenuLayer.background',
  pin: 'vyx.trackEditorSideMenuLayer.pin',
  progressBar: 'vyx.trackEditorSideMenuLayer.progressBar',
  trackConfig: 'vyx.trackEditorSideMenuLayer.trackConfig',
};

/** Lists the layers of the map in the order in which they are drawn. */
export function TrackEditorSideMenuLayer() {
  const t = useTranslate();
  const nameOf = useLayerName();
  const { layers, change, select } = useDesign();
  // Without a usable address the whole hint is left out, not just its link.
  const articleAddress = safeAddress(appConfig().trackMapsArticleAddress);
  return (
    <div className="TrackEditorSideMenuLayer">
      {articleAddress && (
        <MessageAlert>
          {t('vyx.trackEditorSideMenuLayer.needHelp')}{' '}
          <a className="text-bold" href={articleAddress} target="_blank" rel="noopener noreferrer">
            {t('vyx.trackEditorSideMenuLayer.clickHere')}
          </a>
        </MessageAlert>
      )}
      <ul className="TrackEditorSideMenuLayer__list">
        {layers.map((layer) => (
          <NamedPart key={layer.layerId} name={nameOf(layer)}>
            <li className="TrackEditorSideMenuLayer__layer">
              <button type="button" onClick={() => select(layer.layerId)}>
                {nameOf(layer)}
              </button>
              {layer.allowDelete !== false && (
                <IconClickable
                  icon="trash-alt"
                  onClick={() => change((before) => removeTrackLayer(before, layer.layerId))}
                />
              )}
              <Help customClass="Help--bottom">{t(HELP[layer.type])}</Help>
            </li>
          </NamedPart>
        ))}
      </ul>
      <NewLayer />
    </div>
  );
}

/** Adds a layer. People choose its type if there are several to choose from. */
function NewLayer() {
  const t = useTranslate();
  const { layers, change } = useDesign();
  const [isChoosing, setIsChoosing] = useState(false);
  // Depends on what the map already holds. With a background, a progress bar and a track
  // configuration in place, only the pin is left.
  const types = availableLayerTypes(layers);

  // The list is closed first, so the button returns after a choice. addTrackLayer gives the layer
  // its id and its number when the edit is applied, so in a map with two pins the new one becomes
  // number 3.
  function add(type: TrackLayerType) {
    setIsChoosing(false);
    change((before) => addTrackLayer(before, newTrackLayer(type)));
  }
  const [first, ...others] = types;
  // Choosing takes at least two types. With exactly one, others is empty and a click adds that
  // type at once. The second condition also brings the button back if the types shrink to one
  // while the list is open.
  if (!isChoosing || others.length === 0) {
    return (
      <Button
        size="small"
        icon="plus"
        clickHandler={() => (first && others.length === 0 ? add(first.value) : setIsChoosing(true))}
      >
        {t('vyx.admin.General.NewButton')}
      </Button>
    );
  }
  // Picking a type adds the layer directly, and the last icon closes the list without touching the
  // map.
  return (
    <fieldset className="TrackEditorSideMenuLayer__new">
      <legend>{t('vyx.admin.General.ChooseTheType')}</legend>
      {types.map(({ value, label }) => (
        <Button key={value} size="small" look="outlined" clickHandler={() => add(value)}>
          {t(label)}
        </Button>
      ))}
      <IconClickable icon="times" onClick={() => setIsChoosing(false)} />
    </fieldset>
  );
}
