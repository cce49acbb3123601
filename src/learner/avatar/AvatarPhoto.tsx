import { useRef, useState } from 'react';
import CropEditor, { type AvatarEditorRef } from 'react-avatar-editor';
import { isViewportMobile } from '~/core/device/platform';
import { selectUserRelated } from '~/core/environment/userRelated';
import { storedFileAddress } from '~/core/files/fileAddresses';
import { fileToDataUrl, pictureToDataUrl } from '~/core/files/readFile';
import { fetchFileViaProxy } from '~/core/files/remoteFiles';
import { exceededLimit, isAccepted, selectSizeLimits } from '~/core/files/uploadLimits';
import { logFailure } from '~/core/log';
import { addNotificationError } from '~/core/notifications/notices';
import { reloadData } from '~/core/requests/reload';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { showAlert } from '~/core/store/ui';
import { useTranslate } from '~/core/translation/translate';
import { FILE_EXTENSIONS } from '~/data/fileExtensions';
import { uploadUserPhotoAsync } from '~/learner/avatar/uploadUserPhoto';
import { Panel } from '~/learner/layout/Panel';
import { useUnsavedWork } from '~/shell/leaving/useUnsavedWork';
import { Button } from '~/shell/ui/buttons/Button';
import { Spinner } from '~/shell/ui/display/Spinner';
import { FileInput } from '~/shell/ui/inputs/FileInput';
import { ProfilePicture } from '../identity/ProfilePicture';
import './AvatarPhoto.css';

const { extensions } = FILE_EXTENSIONS.images;

/**
 * Size of the part of a photo that is kept, in pixels of the page. The stored picture is larger by
 * `STORED_SCALE`.
 */
const CROP = { width: 240, height: 160 };
const STORED_SCALE = 2;

/** JPEG pictures can't be transparent, so transparent places become white. */
function asJpeg(picture: HTMLCanvasElement): string {
  const canvas = document.createElement('canvas');
  const [width, height] = [CROP.width * STORED_SCALE, CROP.height * STORED_SCALE];
  Object.assign(canvas, { width, height });
  const context = canvas.getContext('2d');
  if (context) {
    context.fillStyle = '#fff';
    context.fillRect(0, 0, width, height);
    context.drawImage(picture, 0, 0, width, height);
  }
  return canvas.toDataURL('image/jpeg', 0.9);
}

/** Placeholder that is stored when people remove their photo. The service recognises it by its file name. */
const NO_PHOTO = { fileType: 'png', fileName: 'sem_avatar', successKey: 'vyx.avata.photocleared' };

const isPhoto = (address = '') => !address.includes(NO_PHOTO.fileName);

/** Loads the placeholder for people without a photo. */
const fetchNoPhoto = async (): Promise<string> =>
  fileToDataUrl(await fetchFileViaProxy(storedFileAddress('_base/custom', 'sem_avatar.png')));

/** Returns a function that tells why a file can't be used as a photo. */
function useObjection() {
  const t = useTranslate();
  const limits = useAppSelector(selectSizeLimits);
  return (file: File) => {
    if (!isAccepted(file.name, extensions))
      return `${t('vyx.admin.MsgWarningFileExtension').trim()} ${extensions.join(', ')}`;
    const limit = exceededLimit(file, limits);
    return limit && t('vyx.admin.MsgWarningUploadMaximumFileSize').replace('_', `${limit} MB`);
  };
}

export function AvatarPhoto() {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { customerId, userId } = useAppSelector(selectIdentity);
  const { avatar, hasAvatar } = useAppSelector(selectUserRelated);
  const objectionTo = useObjection();
  /** The chosen photo as a data URL. */
  const [photo, setPhoto] = useState('');
  const [isBusy, setIsBusy] = useState(false);
  const pageRef = useRef<HTMLDivElement>(null);
  const work = useUnsavedWork(photo !== '');

  /** Shows another photo or none. Moves the focus to the page, because the focused button may disappear. */
  function show(next: string) {
    const { activeElement, body } = document;
    if (activeElement === body || pageRef.current?.contains(activeElement))
      pageRef.current?.focus({ preventScroll: true });
    setPhoto(next);
  }

  async function read(picture: Promise<string>, use: (picture: string) => Promise<void> | void) {
    setIsBusy(true);
    try {
      await use(await picture);
    } catch {
      dispatch(addNotificationError(t('vyx.avata.notread')));
    }
    setIsBusy(false);
  }

  function choose(file: File | null) {
    if (!file) return;
    const objection = objectionTo(file);
    if (objection) dispatch(addNotificationError(objection));
    // Reduces the photo first, because some phones can't crop a photo of full size.
    else read(pictureToDataUrl(file), show);
  }

  /** Stores a picture. Notices tell the result; a photo that failed stays on the page for another try. */
  async function send(picture: string, kind?: Parameters<typeof uploadUserPhotoAsync>[3]) {
    setIsBusy(true);
    try {
      await dispatch(uploadUserPhotoAsync(customerId, userId, picture, kind));
      work.finish();
      show('');
      dispatch(reloadData('userRelated'));
    } catch (error) {
      logFailure(error);
    }
    setIsBusy(false);
  }

  const clear = () => read(fetchNoPhoto(), (picture) => send(picture, NO_PHOTO));

  return (
    <div ref={pageRef} className="AvatarPhoto" aria-busy={isBusy} tabIndex={-1}>
      <Panel>
        <h1 className="AvatarPhoto__title">{t('vyx.avata.uploadyourphoto')}</h1>
        {isBusy && <Spinner />}
        {photo ? (
          <PhotoCrop
            {...{ photo, isBusy }}
            onSave={(picture) => work.waitFor(send(asJpeg(picture)))}
            onCancel={() => show('')}
          />
        ) : (
          <>
            <ProfilePicture avatar={avatar} size="large" />
            <div className="AvatarPhoto__actions">
              <div className="AvatarPhoto__choose">
                <Button disabled={isBusy || undefined}>{t('vyx.avata.selectphoto')}</Button>
                <FileInput
                  {...{ extensions }}
                  aria-label={t('vyx.avata.selectphoto')}
                  disabled={isBusy}
                  onChoose={choose}
                />
              </div>
              {hasAvatar && isPhoto(avatar) && (
                <Button
                  look="plain"
                  disabled={isBusy || undefined}
                  clickHandler={() =>
                    dispatch(showAlert({ message: t('vyx.avata.confirmclear'), onConfirm: clear }))
                  }
                >
                  {t('vyx.avata.clearphoto')}
                </Button>
              )}
            </div>
          </>
        )}
      </Panel>
    </div>
  );
}

interface PhotoCropProps {
  photo: string;
  isBusy: boolean;
  onSave: (picture: HTMLCanvasElement) => void;
  onCancel: () => void;
}

/** On phones, the buttons would otherwise lie behind the bar at the bottom. */
const bringIntoView = (buttons: HTMLElement | null) => buttons?.scrollIntoView?.({ block: 'nearest' });

const ZOOM = { min: 1, max: 4, step: 0.01 };

/** Lets the learner move, enlarge and turn a photo to choose the visible part. */
function PhotoCrop({ photo, isBusy, onSave, onCancel }: PhotoCropProps) {
  const t = useTranslate();
  const editorRef = useRef<AvatarEditorRef>(null);
  const [zoom, setZoom] = useState(1);
  const [rotation, setRotation] = useState(0);
  const [size, setSize] = useState(CROP);
  // A photo turned by 90 degrees must be enlarged to fill the frame.
  const filling = rotation % 180 ? Math.max(1, CROP.width / size.height, CROP.height / size.width) : 1;
  const changeZoom = (wanted: number) => setZoom(Math.min(ZOOM.max, Math.max(ZOOM.min, wanted)));
  /**
   * Names the canvas for screen readers in the page's language, because the cropping library has only an
   * English name.
   */
  function nameCanvas(frame: HTMLDivElement | null) {
    const canvas = frame?.querySelector('canvas');
    canvas?.setAttribute('aria-label', t('vyx.avata.photokeys'));
    canvas?.removeAttribute('aria-roledescription');
  }
  return (
    <>
      <div ref={nameCanvas} className="AvatarPhoto__crop">
        <CropEditor
          ref={editorRef}
          image={photo}
          {...CROP}
          border={isViewportMobile() ? 20 : 50}
          color={[255, 255, 255, 0.6]}
          scale={zoom * filling}
          rotate={rotation}
          keyboardStep={4}
          enableWheelZoom
          onRequestScaleChange={(scale) => changeZoom(scale / filling)}
          onLoadSuccess={({ width = CROP.width, height = CROP.height }) => setSize({ width, height })}
        />
      </div>
      <p className="AvatarPhoto__hint text-sm">{t('vyx.avata.movephoto')}</p>
      <label className="AvatarPhoto__zoom text-sm">
        {t('vyx.avata.zoom')}
        <input
          type="range"
          {...ZOOM}
          value={zoom}
          onChange={({ target }) => changeZoom(Number(target.value))}
        />
      </label>
      <div ref={bringIntoView} className="AvatarPhoto__actions">
        <Button look="plain" disabled={isBusy || undefined} clickHandler={onCancel}>
          {t('vyx.all.cancel')}
        </Button>
        <Button
          look="outlined"
          disabled={isBusy || undefined}
          clickHandler={() => setRotation((rotation + 90) % 360)}
        >
          {t('vyx.avata.rotate')}
        </Button>
        <Button
          disabled={isBusy || undefined}
          clickHandler={() => editorRef.current && onSave(editorRef.current.getImage())}
        >
          {t('vyx.avata.save')}
        </Button>
      </div>
    </>
  );
}
