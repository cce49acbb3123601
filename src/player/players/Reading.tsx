/*
 * Offers a file to read, either embedded on the page or behind a button, and completes the
 * activity once the file has been dealt with. The address is settled first, from the device copy
 * down to the activity's own address. The button on the page and the confirm button outside it
 * both run `confirm`, which checks that the file can be reached and then finishes at once or opens
 * a preview whose click handler finishes.
 */
import { useEffect, useEffectEvent, useImperativeHandle, useState } from 'react';
import { openUrl, typedAddress } from '~/core/addresses/addresses';
import { isIos, isOnline } from '~/core/device/platform';
import { useOnceOnline } from '~/core/device/useWhenOnline';
import { hiddenFileAddress, isPdfAddress } from '~/core/files/fileAddresses';
import { isImageFile } from '~/core/files/fileNames';
import { NetworkError } from '~/core/http/apiError';
import { isTrue } from '~/core/legacy';
import { tellFailure } from '~/core/requests/failureMessages';
import { selectExpandedViewEnabled } from '~/core/settings';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { classNames } from '~/shell/ui/display/classNames';
import { PreviewMedia } from '~/shell/ui/media/PreviewMedia';
import type { ActivityPlayerProps } from '../contract';
import { useDeviceCopy } from '../device/useDeviceCopy';
import { ActivityImage } from '../frame/ActivityImage';
import { Statement } from '../frame/Statement';
import { ActivityTip } from './ActivityTip';
import './Reading.css';
import './question.css';

/** Score that the learner gets for opening the file, in percent. */
const READ = '100';

/**
 * A file to read, shown on the page or opened by the confirm button. PDFs and files stored on the device open
 * in a preview, and closing it completes the activity.
 */
export function Reading(props: ActivityPlayerProps) {
  const { activity, onActivityCompleted, onActivityAnswerChange, confirmRef } = props;
  const { activityId } = activity;
  const copy = useDeviceCopy(props, 'Reading');
  // The mobile app on iOS opens the file at `originalAddress`, unless the device has a copy.
  const stored = copy.isOffered && isIos() ? activity.originalAddress : undefined;
  // The order matters: the device copy wins, then the iOS address, then the activity's address.
  // `||` passes over empty strings as well as missing values.
  const address = typedAddress(copy.address || stored || activity.address);
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const isExpanded = useAppSelector(selectExpandedViewEnabled);
  const { customerId } = useAppSelector(selectIdentity);
  const [isPreviewOpen, setIsPreviewOpen] = useState(false);
  const isShownHere = isTrue(activity.previewInPlayer);
  const hiddenAddress = hiddenFileAddress(customerId, activityId, 'AT');
  const isOnDevice = copy.address !== undefined;
  const wasOnline = useOnceOnline();
  // Shared by the embedded and the opened preview, so both show the same file. Without a device
  // copy, the preview gets the hidden address as `urlApi`.
  const preview = { media: address ?? '', urlApi: copy.address ?? hiddenAddress, isOnDevice };

  // An effect event reads the current activity and handler without being a dependency, so the
  // effect below can run on mount and not again when the props change.
  const tellShown = useEffectEvent(() => onActivityAnswerChange(activity, READ));
  useEffect(() => {
    tellShown();
  }, []);

  // Also runs when nothing was previewed; closing a preview that isn't open changes nothing.
  function finish() {
    setIsPreviewOpen(false);
    onActivityCompleted(activity, READ);
  }

  function confirm() {
    // A device copy needs no network. A file embedded on the page goes by `wasOnline`, while a
    // file still to be opened needs a connection at this very moment.
    const isReachable = isOnDevice || (isShownHere ? wasOnline : isOnline());
    // A file that can't be shown offline must not count as read.
    if (address && !isReachable)
      return void dispatch(tellFailure(new NetworkError(), 'vyx.ui.networkneeded'));
    if (isShownHere) return finish();
    // Returns without completing, because the learner still has to read; `finish` runs from the
    // preview's `onClick`.
    if (address && (isOnDevice || isPdfAddress(address))) return setIsPreviewOpen(true);
    // Files opened this way report nothing back, so the activity completes straight after. Without
    // an address there is nothing to open, and it completes as well.
    if (address) openUrl(isImageFile(address) ? hiddenAddress : address);
    finish();
  }
  // There is no dependency list, so the ref gets the newest `confirm` after each render and
  // doesn't act on an old address or connection state.
  useImperativeHandle(confirmRef, () => confirm);

  return (
    <div className={classNames('Reading', isExpanded && 'Reading--expandedView')}>
      <div className="Reading__body">
        <div className="Reading__question">
          <Statement activity={activity} />
          {copy.sign}
        </div>
        <ActivityImage activity={activity} />
        <ActivityTip activity={activity} round={props.round} />
        {address && !isShownHere && (
          <Button look="outlined" icon="file-alt" clickHandler={confirm} testId="Reading__Open">
            {t('vyx.all.access')}
          </Button>
        )}
        {address && isShownHere && !copy.isLooking && <PreviewMedia {...preview} relative />}
        {address && isPreviewOpen && <PreviewMedia {...preview} onClick={finish} />}
      </div>
    </div>
  );
}
