/*
 * Keeps a framed map page and the shared design in step. Each new list of layers is sent to the
 * frame, and a layer dragged or selected there comes back as a message that changes the design.
 * Such a change produces a new list, which is sent to the frame again. The chosen screen sets the
 * size of the frame.
 */
import { useEffect, useRef } from 'react';
import { replaceTrackLayer } from '~/admin/tracks/designer/layerList';
import { selectExpandedViewEnabled, selectInstanceSettingEnabled } from '~/core/settings';
import { useAppSelector } from '~/core/store/store';
import { largeMapSize } from '~/core/trackMap/largeMap';
import type { TrackLayer } from '~/core/trackMap/layers';
import { useTranslate } from '~/core/translation/translate';
import { useFrameMessages } from '~/core/windows/useFrameMessages';
import { Button } from '~/shell/ui/buttons/Button';
import { DEVICES, useDesign } from './design';
import { newDesign } from './newDesign';
import { selectIsBrief } from './openDesign';
import { MAP_PAGE } from './trackPackage';

/**
 * Serves both as the address of the frame and as the page that messages are exchanged with, so the
 * two have to stay equal.
 */
const PAGE = `${MAP_PAGE}index.html`;

/** Translation key of the only text in the preview. */
const COMPLETED = 'vyx.trackProgress.completed';

/**
 * Shows the map as learners will see it, in a frame. The frame is sent every change, and reports which layer
 * people select or drag.
 */
export function TrackEditorPreview() {
  const t = useTranslate();
  const frame = useRef<HTMLIFrameElement>(null);
  const { layers, change, select, device, offerReplacement } = useDesign();
  const isExpanded = useAppSelector(selectExpandedViewEnabled);
  const isBrief = useAppSelector(selectIsBrief);
  const canUndo = useAppSelector((state) =>
    selectInstanceSettingEnabled(state, 'enable_new_environment_screen'),
  );
  const size = device === undefined ? largeMapSize(isExpanded === true) : DEVICES[device];

  // The page loads after the frame is mounted and can miss the first message of the effect below.
  // It can therefore ask for the layers itself, and the answer is the name of a message with its
  // data.
  const tell = useFrameMessages(frame, PAGE, {
    requestTrackEditorData: () => ['sendTrackEditorData', { layers }],
    requestLabels: () => ['receiveLabels', { labels: { [COMPLETED]: { text: t(COMPLETED) } } }],
    updateLayer(layer: TrackLayer) {
      // Finds the layer by its id, so a message about a layer that has been removed meanwhile
      // changes no layer. On a phone, change stores the edit by way of editOnPhones.
      change((before) => replaceTrackLayer(before, layer));
      return undefined;
    },
    selectLayer(layerId: string) {
      select(layerId);
      return undefined;
    },
  });
  useEffect(() => tell('sendTrackEditorData', { layers }), [tell, layers]);

  return (
    <div className="TrackEditorPreview">
      <div className="TrackEditorPreview__screen">
        <iframe ref={frame} title="TrackEditorPreview" src={PAGE} {...size} />
      </div>
      {canUndo && (
        <div className="TrackEditorPreview__footer">
          <Button
            size="small"
            look="outlined"
            icon="undo"
            clickHandler={() =>
              offerReplacement({
                title: 'vyx.admin.TrackEditorPreview.UndoEdit',
                question: 'vyx.admin.TrackEditorPreview.PermanentlyUndoTrackEditing',
                // Runs only after people agree to the question. The result replaces the whole map
                // instead of taking back a single edit.
                make: () => newDesign(isBrief),
              })
            }
          >
            {t('vyx.admin.TrackEditorPreview.UndoEdit')}
          </Button>
        </div>
      )}
    </div>
  );
}
