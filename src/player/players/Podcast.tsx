/*
 * Plays an audio recording as an activity and reports it complete with the score '100' when the
 * player signals the end. The source is the copy on the device if there is one, otherwise the
 * activity's address, and a spinner takes the player's place while the copy is being looked up.
 */
import { lastHttpUrl } from '~/core/files/fileAddresses';
import { stripFileExtension } from '~/core/files/fileNames';
import { isTrue } from '~/core/legacy';
import { isOver } from '~/core/round/selectors';
import { useTranslate } from '~/core/translation/translate';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { Spinner } from '~/shell/ui/display/Spinner';
import { AudioPlayer } from '~/shell/ui/media/AudioPlayer';
import type { ActivityPlayerProps } from '../contract';
import { useDeviceCopy } from '../device/useDeviceCopy';
import { Statement, statementText } from '../frame/Statement';
import './Podcast.css';
import './question.css';

/** A recording uploaded by the company. Hearing it to the end completes the activity. */
export function Podcast(props: ActivityPlayerProps) {
  const { activity, onActivityCompleted } = props;
  // The empty default lets `split` below work without an address. For 'talks/intro.mp3' the
  // extension is 'mp3', and it comes from this address even when the device copy supplies the URL.
  const { address = '' } = activity;
  const t = useTranslate();
  const copy = useDeviceCopy(props, 'Podcast');
  // Without controls, `autoPlay` and `allowPlaybackRate` are both passed as true whatever the
  // activity says, and a warning shows until the activity is over.
  const hasControls = isTrue(activity.showControls);

  return (
    <div className="Podcast">
      <div className="Podcast__question color-dark">
        <Statement activity={activity} />
        {copy.sign}
      </div>
      <div className="Podcast__podcast">
        {!hasControls && !isOver(activity, props.round) && (
          <div className="Podcast__podcast__warning">
            <MessageAlert>{t('vyx.admin.ActivityFormPodcast.controlsDisabled')}</MessageAlert>
          </div>
        )}
        {copy.isLooking ? (
          <Spinner />
        ) : (
          <AudioPlayer
            label={statementText(activity)}
            url={lastHttpUrl(stripFileExtension(copy.address ?? address))}
            extension={address.split('.').pop()}
            controls={hasControls}
            autoPlay={!hasControls || isTrue(activity.autoPlay)}
            allowPlaybackRate={!hasControls || isTrue(activity.allowPlaybackRate)}
            onEnded={() => onActivityCompleted(activity, '100')}
          />
        )}
      </div>
    </div>
  );
}
