/*
 * Lets an administrator supply the page of a track, either as a map drawn in the designer or as an
 * uploaded archive. Both ways end in take, which puts the archive into UploadedImage and its links
 * into json_data, so that page and links change together. The form holds the archive until the
 * track is saved. The classic and the V2 form share one component and differ in the error text and
 * in whether a new track shows a picture.
 */
import { useState } from 'react';
import { useController, useFormContext, useWatch } from 'react-hook-form';
import { openUrl, webAddress } from '~/core/addresses/addresses';
import { appConfig } from '~/core/config';
import { exceededLimit, selectSizeLimits } from '~/core/files/uploadLimits';
import { selectExpandedViewEnabled } from '~/core/settings';
import { useAppSelector } from '~/core/store/store';
import { shorten } from '~/core/texts/texts';
import { largeMapSize } from '~/core/trackMap/largeMap';
import { findLayer, type TrackLayer } from '~/core/trackMap/layers';
import { useTranslate } from '~/core/translation/translate';
import { lazyScreen } from '~/shell/loading/lazyScreen';
import { Button } from '~/shell/ui/buttons/Button';
import { Modal } from '~/shell/ui/dialogs/Modal';
import { Icon } from '~/shell/ui/display/Icon';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { Spinner } from '~/shell/ui/display/Spinner';
import { useSizeText } from '~/shell/ui/display/useSizeText';
import { FileInput } from '~/shell/ui/inputs/FileInput';
import { useFormActions } from '../kit/form/formActions';
import { linksIn, linksOf } from './designer/trackLinks';
import './TrackFormTypeCustomHtml.css';
import type { TrackValues } from './tracks';

/**
 * The designer's code is fetched when it is first shown, so opening the form doesn't load it. The
 * modal passed as meanwhile fills the wait.
 */
const TrackEditor = lazyScreen(() => import('./designer/TrackEditor'), 'TrackEditor');

/**
 * A function and not a constant, so the config is read when a picture is needed and not while this
 * module is being imported.
 */
const defaultPicture = () => `${appConfig().s3.BASE_BUCKET_URL}/_base/trackeditor/bg_desktop.jpg`;

interface TrackPageProps {
  /** translation key of the error if people have neither drawn a map nor uploaded a package */
  noPage: string;
  /** shows the default picture for a new track */
  hasPicture?: boolean;
}

/**
 * Chooses the page of a track: a map drawn in the designer, or an uploaded package. The page is sent when the
 * track is saved.
 */
function TrackPage({ noPage, hasPicture }: TrackPageProps) {
  const t = useTranslate();
  const { stored } = useFormActions();
  const sizeOf = useSizeText();
  const limits = useAppSelector(selectSizeLimits);
  const { getValues, setValue } = useFormContext<TrackValues>();
  // Watched and not just read, so the buttons and the error follow when something outside this
  // component changes the values, such as a save that stores a new page.
  const [trackId, page] = useWatch<TrackValues, ['track_id', 'file']>({ name: ['track_id', 'file'] });
  // Either a new archive or an address that the track already has is enough. file is taken from
  // the form values at the moment of the check, and a failed check returns noPage, the key of the
  // message.
  const { field } = useController<TrackValues, 'UploadedImage'>({
    name: 'UploadedImage',
    rules: { validate: (archive, { file }) => Boolean(archive || file) || noPage },
  });
  const [isDesigning, setIsDesigning] = useState(false);
  // The limit in megabytes that the last chosen file exceeded, or null if there is nothing to warn
  // about.
  const [tooLargeFor, setTooLargeFor] = useState<number | null>(null);
  // Keeps the archive next to its picture, so that a later render can tell whether the picture
  // still belongs to the archive in the form.
  const [drawn, setDrawn] = useState<{ archive: File; picture?: string }>();
  const archive = field.value;
  const address = webAddress(page) ?? '';
  const isMissing = !archive && !page;

  const { width, height } = largeMapSize(useAppSelector(selectExpandedViewEnabled) === true);
  // Opens the map in a window of the map's size: in any other size, pins would lie beside their places in the
  // picture.
  const display = () => void openUrl(address, undefined, `width=${width},height=${height}`);

  const close = () => setIsDesigning(false);
  // json_data describes the links of the page in the archive. Setting one without the other would
  // leave a track whose links belong to a different page.
  function take(next: File | null, links: string | null) {
    field.onChange(next);
    setValue('json_data', links, { shouldDirty: true });
  }
  // Asks for the stored record at the time of the click. After a save in the open form, the links
  // of the newly saved page come back, not those from when the form was opened.
  const takeBack = () => take(null, stored().json_data ?? null);
  async function choose(file: File | null) {
    if (!file) return;
    const limit = exceededLimit(file, limits);
    // Also clears an earlier warning, since the limit is null for a file that fits. A file that is
    // too large leaves the archive chosen before it in place.
    setTooLargeFor(limit);
    // The links are read out of the archive first, so the archive enters the form together with
    // them and not ahead of them.
    if (limit === null) take(file, await linksIn(file));
  }
  // Takes over the designer's result. The image of the background layer becomes the preview; if
  // there is no such layer, the picture is undefined and the default one is shown.
  function keepDesign(next: File, layers: TrackLayer[]) {
    close();
    setTooLargeFor(null);
    setDrawn({ archive: next, picture: findLayer(layers, 'background')?.attr.desktopBgBinary });
    take(next, linksOf(layers));
  }

  // Compares the archives by identity. After an upload or a removal the field no longer holds the
  // drawn archive, so the default picture returns.
  const picture = (drawn && drawn.archive === archive && drawn.picture) || defaultPicture();
  // Truthy for an uploaded archive but not for a drawn one. An upload has no picture to show, so
  // an icon takes its place.
  const isChosen = archive && drawn?.archive !== archive;
  return (
    <div className="TrackFormType TrackFormTypeCustomHtml FormEngine__Field">
      <div className={`TrackFormTypeCustomHtml__Buttons${trackId ? '' : '_Creating'}`}>
        {hasPicture && !trackId && isChosen && (
          <Icon name="file-upload" className="FileUploaderSimple__preview_Icon" />
        )}
        {hasPicture && !trackId && !isChosen && (
          <figure className="TrackFormTypeCustomHtml__Figure">
            <img src={picture} width={160} alt={t('vyx.admin.TrackFormTypeCustomHtml.Picture')} />
          </figure>
        )}
        {trackId && address && (
          <Button size="small" look="outlined" icon="search" clickHandler={display}>
            {t('vyx.admin.TrackFormTypeCustomHtml.BtnDisplay')}
          </Button>
        )}
        <div className={`TrackFormTypeCustomHtml__Container${isMissing ? '_Error' : ''}`}>
          <div className="TrackFormTypeCustomHtml__Container__Buttons">
            <Button size="small" look="outlined" icon="pen" clickHandler={() => setIsDesigning(true)}>
              {t('vyx.admin.TrackFormTypeCustomHtml.Edit')}
            </Button>
            <div className="TrackFormTypeCustomHtml__import">
              <Button size="small" look="outlined" icon="folder-open">
                {archive
                  ? `${shorten(archive.name, 13)} (${sizeOf(archive)})`
                  : t('vyx.admin.TrackFormTypeCustomHtml.Import')}
              </Button>
              <FileInput aria-label={t('vyx.admin.TrackFormTypeCustomHtml.Import')} onChoose={choose} />
            </div>
            {archive && (
              <Button size="small" look="outlined" icon="trash-alt" clickHandler={takeBack}>
                {t('vyx.admin.FormEngine.Remove')}
              </Button>
            )}
          </div>
          {isMissing && (
            <div className="ValidationError">
              <MessageAlert type="danger" className="TrackFormTypeCustomHtml__Container__Alert">
                {t(noPage)}
              </MessageAlert>
            </div>
          )}
        </div>
      </div>
      {tooLargeFor !== null && (
        <MessageAlert type="danger" isAnswer>
          {t('vyx.admin.TrackFormTypeCustomHtml.MsgWarningUploadMaximumFileSize').replace(
            '_',
            `${tooLargeFor} MB`,
          )}
        </MessageAlert>
      )}
      {isDesigning && (
        <TrackEditor
          meanwhile={
            <Modal
              title={t('vyx.admin.TrackFormTypeCustomHtml.TrackEditorTitle')}
              fullscreen
              onClickOutside={close}
            >
              <Spinner />
            </Modal>
          }
          track={getValues()}
          onConfirm={keepDesign}
          onClose={close}
        />
      )}
    </div>
  );
}

export const TrackFormTypeCustomHtml = () => (
  <TrackPage noPage="vyx.admin.TrackForm.MessageImportTrackFormType" />
);

/**
 * With hasPicture a new track shows a preview above the buttons. It goes away once the track has
 * an id, when a button to display the stored page can take over.
 */
export const TrackFormV2TypeCustomHtml = () => (
  <TrackPage noPage="vyx.admin.TrackFormV2.MessageImportTrackFormTypeV2" hasPicture />
);
