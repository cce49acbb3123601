/*
 * Plays a Vimeo video under the activity's statement, asking it to start by itself, and completes
 * the activity with the score '100' when the player reports the end.
 */
import { VimeoVideo } from '~/shell/ui/media/VimeoVideo';
import type { ActivityPlayerProps } from '../contract';
import { Statement } from '../frame/Statement';
import './question.css';

export function VideoVimeo({ activity, onActivityCompleted }: ActivityPlayerProps) {
  return (
    <div className="VideoVimeo">
      <div className="VideoVimeo__question color-dark">
        <Statement activity={activity} />
      </div>
      <div className="VideoVimeo__video">
        <VimeoVideo
          address={activity.address ?? ''}
          autoPlay
          onEnded={() => onActivityCompleted(activity, '100')}
        />
      </div>
    </div>
  );
}
