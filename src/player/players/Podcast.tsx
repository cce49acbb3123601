import { lastHttpUrl } from '~/core/files/fileAddresses';
import { stripFileExtension } from '~/core/files/fileNames';
import { isTrue } from '~/core/legacy';
import { useTranslate } from '~/core/translation/translate';
import { HtmlContent } from '~/shell/ui/HtmlContent';
import { MessageAlert } from '~/shell/ui/MessageAlert';
import { AudioPlayer } from '~/shell/ui/media/AudioPlayer';
import type { ActivityPlayerProps } from '../contract';
import './Podcast.css';
import './question.css';

/** A recording of the company's own, done once it has been heard to its end. */
export function Podcast({ activity, onActivityCompleted }: ActivityPlayerProps) {
  const { address = '', question = '' } = activity;
  const t = useTranslate();
  const hasControls = isTrue(activity.showControls);

  return (
    <div className="Podcast">
      <div className="Podcast__question color-dark">
        <HtmlContent html={question} />
      </div>
      <div className="Podcast__podcast">
        {!hasControls && (
          <div className="Podcast__podcast__warning">
            <MessageAlert>{t('vyx.admin.ActivityFormPodcast.controlsDisabled')}</MessageAlert>
          </div>
        )}
        <AudioPlayer
          url={lastHttpUrl(stripFileExtension(address))}
          extension={address.split('.').pop()}
          controls={hasControls}
          autoPlay={!hasControls || isTrue(activity.autoPlay)}
          allowPlaybackRate={!hasControls || isTrue(activity.allowPlaybackRate)}
          onEnded={() => onActivityCompleted(activity, '100')}
        />
      </div>
    </div>
  );
}
