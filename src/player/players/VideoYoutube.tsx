/*
 * Plays a public video under the activity's statement and completes the activity with the score
 * '100' when the player reports the end. The statement's text also serves as the player's label.
 */
import { PublicVideo } from '~/shell/ui/media/PublicVideo';
import type { ActivityPlayerProps } from '../contract';
import { Statement, statementText } from '../frame/Statement';
import './question.css';

export function VideoYoutube({ activity, onActivityCompleted }: ActivityPlayerProps) {
  return (
    <div className="VideoYoutube">
      <div className="Essay__question color-dark">
        <Statement activity={activity} />
      </div>
      <div className="VideoYoutube__video">
        <PublicVideo
          label={statementText(activity)}
          address={activity.address}
          onEnded={() => onActivityCompleted(activity, '100')}
        />
      </div>
    </div>
  );
}
