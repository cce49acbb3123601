/*
 * Opens a track's stored map, keeps the edits people make to it, and hands the packed result to
 * the form on confirmation. The request supplies the opened layers, and the first edit puts a
 * changed list in front of them. From that list a second one with places on phones is derived, and
 * the chosen screen decides which of the two the header, preview and side menu receive through the
 * context. Edits from these parts come back through one change function. Packing uses the list
 * with phone places, whichever screen is shown.
 */
import { useMemo, useState } from 'react';
import { ERROR_SAVE_KEY, tellFailure } from '~/core/requests/failureMessages';
import { useRequest } from '~/core/requests/useRequest';
import { selectExpandedViewEnabled } from '~/core/settings';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import type { TrackLayer } from '~/core/trackMap/layers';
import { useTranslate } from '~/core/translation/translate';
import { FriendlyWarningMessage } from '~/shell/ui/display/FriendlyWarningMessage';
import { Spinner } from '~/shell/ui/display/Spinner';
import { useSaving } from '../../kit/host/useSaving';
import { WorkDialog } from '../../kit/host/WorkDialog';
import { LoadFailed } from '../../kit/LoadFailed';
import type { TrackValues } from '../tracks';
import { DesignContext, type Replacement } from './design';
import { noteVersions } from './mapVersions';
import { newDesign } from './newDesign';
import { openDesign, selectIsBrief } from './openDesign';
import { editOnPhones, placeOnPhones } from './phonePlaces';
import { ReplaceQuestion } from './ReplaceQuestion';
import './TrackEditor.css';
import { TrackEditorHeader } from './TrackEditorHeader';
import { TrackEditorPreview } from './TrackEditorPreview';
import { TrackEditorSideMenu } from './TrackEditorSideMenu';
import { buildTrackPackageFile, scriptOf } from './trackPackage';

interface TrackEditorProps {
  /** current values of the track's form */
  track: TrackValues;
  onConfirm: (archive: File, layers: TrackLayer[]) => void;
  onClose: () => void;
}

/**
 * The designer, a dialog for drawing a track's map. Changes reach the form only when people confirm the
 * dialog.
 */
export function TrackEditor({ track, onConfirm, onClose }: TrackEditorProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const isBrief = useAppSelector(selectIsBrief);
  // Anything but true, including a setting without a value, counts as the normal view.
  const isExpanded = useAppSelector(selectExpandedViewEnabled) === true;
  const { status, data, error, loadAgain } = useRequest(openDesign(track), 'design');
  const [changed, setChanged] = useState<TrackLayer[]>();
  const [selectedId, select] = useState<string>();
  const [device, setDevice] = useState<number>();
  const [replacement, offerReplacement] = useState<Replacement>();
  const { isSaving: isPacking, saving, wait } = useSaving();

  const opened = data?.layers;
  // Stays undefined until the request has delivered layers or a new map was made. An emptied map
  // is still a list, so it does not fall back to the opened one.
  const drawn = changed ?? opened;
  const placed = useMemo(() => drawn && placeOnPhones(drawn, isExpanded), [drawn, isExpanded]);
  // Compares with undefined because the first phone has the number 0, which is falsy.
  const isPhone = device !== undefined;
  const layers = isPhone ? placed : drawn;
  const design = useMemo(
    () =>
      layers &&
      placed && {
        layers,
        placed,
        // The updater form lets several edits in a row build on each other. While nothing has been
        // changed the state is undefined, so the default value makes the first edit start from the
        // opened layers. On a phone the edit goes through editOnPhones together with the unplaced
        // list, since the parts see placed layers there and not the stored state.
        change: (edit: (layers: TrackLayer[]) => TrackLayer[]) =>
          setChanged((before = opened ?? []) =>
            isPhone ? editOnPhones(before, edit, isExpanded) : edit(before),
          ),
        offerReplacement,
        selected: layers.find(({ layerId }) => layerId === selectedId),
        select,
        device,
        setDevice,
      },
    [layers, placed, opened, selectedId, device, isPhone, isExpanded],
  );

  async function replace({ make }: Replacement) {
    offerReplacement(undefined);
    const next = await make();
    // The selected id belongs to the map that is about to be replaced, so the side menu returns to
    // its list.
    select(undefined);
    setChanged(next);
  }
  // Reports a failure itself instead of rejecting. The form then receives nothing, and the edits
  // stay in the state for another attempt.
  async function pack(confirmed: TrackLayer[]) {
    try {
      const archive = await buildTrackPackageFile(confirmed);
      // Versions are looked up by this very File object, so they are noted before the form gets
      // it. A copy of the file would have no entry.
      noteVersions(archive, { before: data?.version, own: scriptOf(confirmed) });
      onConfirm(archive, confirmed);
    } catch (failure) {
      await dispatch(tellFailure(failure, ERROR_SAVE_KEY));
    }
  }

  function renderBody() {
    // Comes before the checks of the request, so that a map made with the button below shows
    // although the request brought no layers.
    if (design) {
      return (
        <DesignContext value={design}>
          <TrackEditorHeader />
          <div className={`TrackEditor__main TrackEditor__main-${track.track_id ?? ''}`}>
            <TrackEditorPreview />
            <TrackEditorSideMenu />
          </div>
        </DesignContext>
      );
    }
    if (status === 'loading') return <Spinner />;
    if (status === 'failed') return <LoadFailed error={error} onRetry={loadAgain} />;
    return (
      <FriendlyWarningMessage
        title={t('vyx.trackEditorSideMenuLayer.TrackCannotBeConverted')}
        description={t('vyx.admin.TrackMap.HandMade')}
        actionButton={{
          label: t('vyx.admin.TrackMap.NewMap'),
          // Storing the new map as a change makes the design available and marks the dialog as
          // changed, even before the first edit.
          onClick: () => newDesign(isBrief).then(setChanged),
        }}
      />
    );
  }
  return (
    <WorkDialog
      title={t('vyx.admin.TrackFormTypeCustomHtml.TrackEditorTitle')}
      fullscreen
      customClass="TrackFormTypeCustomHtmlModal"
      hasChanges={changed !== undefined}
      saving={saving}
      canConfirm={placed !== undefined && !isPacking}
      onConfirm={() => placed && !saving() && wait(pack(placed))}
      onClose={onClose}
    >
      <div className="TrackEditor">{renderBody()}</div>
      {replacement && (
        <ReplaceQuestion
          {...replacement}
          onYes={() => replace(replacement)}
          onNo={() => offerReplacement(undefined)}
        />
      )}
      {isPacking && <Spinner fullscreen />}
    </WorkDialog>
  );
}
