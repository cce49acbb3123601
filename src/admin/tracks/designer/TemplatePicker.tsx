/*
 * Loads the customer's track libraries and shows the active ones as thumbnails grouped by
 * category. A choice is reported to the parent, read into layers and then handed to the design as
 * an offered replacement. The picker doesn't replace the map itself, and it asks the parent to
 * close it once the choice has been dealt with.
 */
import { useState } from 'react';
import { addNotificationWarning } from '~/core/notifications/notices';
import { tellFailure } from '~/core/requests/failureMessages';
import { trackAnalyticsEvent } from '~/core/statistics/analytics';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Modal } from '~/shell/ui/dialogs/Modal';
import { Spinner } from '~/shell/ui/display/Spinner';
import { InputThumbLibrary, type Thumb } from '../../kit/fields/InputThumb';
import { LoadFailed } from '../../kit/LoadFailed';
import { useScreenLoad } from '../../kit/useScreenLoads';
import { loadTrackLibraries, selectTrackLibraries } from '../trackLibraries';
import { useDesign } from './design';
import { selectIsBrief } from './openDesign';
import { readTemplate } from './readDesign';

interface TemplatePickerProps {
  /** id of the map chosen last */
  chosen: string | undefined;
  /**
   * Called as soon as a map is picked, before it is read, so the parent learns of the choice even
   * if reading fails.
   */
  onChoose: (libraryTrackId: string) => void;
  onClose: () => void;
}

/**
 * Offers maps of the library as templates. The chosen map is loaded before people are asked whether to
 * replace theirs.
 */
export function TemplatePicker({ chosen, onChoose, onClose }: TemplatePickerProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { offerReplacement } = useDesign();
  const isBrief = useAppSelector(selectIsBrief);
  const { customerId } = useAppSelector(selectIdentity);
  const { status, error, loadAgain } = useScreenLoad('trackLibraries', loadTrackLibraries(customerId));
  // `filter` and `toSorted` return new arrays, so the list in the store keeps its order. `String`
  // keeps the comparison from throwing on a missing category, which sorts as the text "undefined"
  // or "null".
  const templates = useAppSelector(selectTrackLibraries)
    .filter(({ active }) => active)
    .toSorted((one, other) => String(one.category).localeCompare(String(other.category)));
  // Stays true after a choice, so the spinner replaces the thumbnails and no second map can be
  // picked until `onClose` removes the picker.
  const [isReading, setIsReading] = useState(false);
  const title = t('vyx.admin.TrackEditorHeader.SelectFromLibrary');

  async function choose({ value, label }: Thumb) {
    setIsReading(true);
    onChoose(value);
    dispatch(trackAnalyticsEvent('Templates', `Tema selecionado: ${label}`));
    try {
      // A falsy result means that the map can't be turned into layers. People then get a warning,
      // and no replacement is offered.
      const layers = await readTemplate(value, isBrief);
      if (layers) {
        offerReplacement({
          title: 'vyx.admin.TrackEditorHeader.ImportFromLibrary',
          question: 'vyx.admin.TrackMap.ReplaceByTemplate',
          // The layers have already been read, so a confirmed replacement has nothing more to
          // load.
          make: async () => layers,
        });
      } else dispatch(addNotificationWarning(t('vyx.trackEditorSideMenuLayer.TrackCannotBeConverted')));
    } catch (failure) {
      // Covers errors thrown while reading or offering the map, so that the picker still closes
      // afterwards.
      await dispatch(tellFailure(failure, 'vyx.ui.loadfailed'));
    }
    // Runs after an offer, a warning or a reported failure alike.
    onClose();
  }

  // In the other states the modal below shows either the load error with a retry, or a spinner
  // while the list or the chosen map is loading.
  if (status === 'loaded' && !isReading) {
    return (
      <div className="TrackEditorHeader__InputThumbLibrary">
        <InputThumbLibrary
          id="library_track_id"
          label={title}
          thumbs={templates}
          value={chosen ?? templates[0]?.value}
          groupBy="category"
          previewWidth={200}
          previewHeight={120}
          onChoose={choose}
          onClose={onClose}
        />
      </div>
    );
  }
  return (
    <Modal title={title} medium onClickOutside={onClose}>
      {status === 'failed' ? <LoadFailed error={error} onRetry={loadAgain} /> : <Spinner />}
    </Modal>
  );
}
