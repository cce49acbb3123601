/*
 * Renders the buttons that open a track's certificate and, unless the track's
 * `enableLinkedinButton` is '0', those that pass it to the professional network. `useCertificate`
 * does the opening: in a browser it prints the certificate, while in the mobile app it sets a
 * `guid`, which brings up `CertificateOnDevice` until `close` clears it. The access is logged on
 * opening or through `onDownload`, depending on the device and on where the buttons stand.
 */
import { useParams } from 'react-router';
import { pickCertificate, selectCertificates } from '~/core/certificates/certificates';
import type { CertificateSource } from '~/core/certificates/userCertificates';
import { isNativeApp } from '~/core/device/nativeShell';
import { postDownloadLogAsync } from '~/core/files/downloadLogs';
import { selectInstanceSettingEnabled } from '~/core/settings';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import type { CompetitionTrack } from '~/core/tracks/competitionTracks';
import { useTranslate } from '~/core/translation/translate';
import { selectIsEditorModeEnabled } from '~/core/user/editorMode';
import { Button } from '~/shell/ui/buttons/Button';
import { classNames } from '~/shell/ui/display/classNames';
import { CertificateOnDevice } from './CertificateOnDevice';
import { LinkedinAddToProfileButton, LinkedinShareButton } from './LinkedinButtons';
import './TrackCertificateButtons.css';
import { useCertificate } from './useCertificate';

/** Logs the access for the company's report on certificates. */
const logAccess =
  (competitionId: string, { trackId, certificateId = '' }: CompetitionTrack): AppThunk =>
  (dispatch, getState) => {
    // The logged id is that of the template picked from the store, not the track's `certificateId`
    // itself, which may be missing and is then passed as ''.
    const template = pickCertificate(selectCertificates(getState()), certificateId);
    // Without a template id there is nothing the log could refer to.
    if (!template.certificateId) return;
    const { customerId } = selectIdentity(getState());
    // The app keeps these ids as strings and the log takes numbers, so '42' becomes 42. `as const`
    // keeps the type of 'accessed' from widening to string.
    const log = {
      event_type_log_id: 'accessed',
      competition_id: Number(competitionId),
      track_id: Number(trackId),
    } as const;
    // Not awaited, and a failure is dropped, so logging neither delays the certificate nor leaves
    // an unhandled rejection.
    dispatch(postDownloadLogAsync(customerId, 'CE', template.certificateId, log)).catch(() => undefined);
  };

interface TrackCertificateButtonsProps {
  track: CompetitionTrack;
  /**
   * In the gallery of tracks, the mobile app shows the certificate at once. Elsewhere the app first offers to
   * view, download or share the certificate.
   */
  isInGallery?: boolean;
}

export function TrackCertificateButtons({ track, isInGallery = false }: TrackCertificateButtonsProps) {
  const dispatch = useAppDispatch();
  const t = useTranslate();
  const { competitionId = '' } = useParams();
  const source: CertificateSource = { entityTypeId: 'TR', entityId: track.trackId };
  const certificate = useCertificate(source);
  // Affects only the classes from `placeOf`. With editor mode on, the first button's wrapper gets
  // `EditorShortcut EditorModeOn`, but in the gallery just `EditorShortcut`.
  const isEditing = useAppSelector(selectIsEditorModeEnabled);
  const isNewGeneration = useAppSelector((state) =>
    selectInstanceSettingEnabled(state, 'enable_new_environment_screen'),
  );
  /** Companies' style sheets place the buttons by these classes. */
  const placeOf = (block: string, editorClass = `${block}--editorModeOn`) =>
    classNames(
      block,
      !isInGallery && isEditing && editorClass,
      !isInGallery && isNewGeneration && `${block}--NewScreenOn`,
    );
  const log = () => dispatch(logAccess(competitionId, track));

  // A browser logs at once, and so does the app in the gallery, where the certificate appears
  // directly. Elsewhere in the app this click only brings up the menu, so the log is left to
  // `onDownload`.
  function open() {
    certificate.open();
    if (!isNativeApp() || isInGallery) log();
  }

  return (
    <div className="TrackCertificateButtons">
      <div className={placeOf('EditorShortcut', 'EditorModeOn')}>
        <Button
          size="small"
          icon="award"
          customClass={classNames('EditorShortcutButton', isInGallery && 'TrackThumbnail__certificateButton')}
          clickHandler={open}
        >
          {t('vyx.track.printcertificate')}
        </Button>
      </div>
      {track.enableLinkedinButton !== '0' && (
        <>
          <div className={placeOf('AddToProfileOnLinkedin')}>
            <LinkedinAddToProfileButton {...source} />
          </div>
          <div className={placeOf('ShareOnLinkedinButton')}>
            <LinkedinShareButton {...source} />
          </div>
        </>
      )}
      {certificate.guid && (
        <CertificateOnDevice
          source={source}
          guid={certificate.guid}
          hasMenu={!isInGallery}
          onDownload={log}
          onClose={certificate.close}
        />
      )}
    </div>
  );
}
