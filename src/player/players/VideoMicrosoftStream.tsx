/*
 * Shows an embedded Microsoft Stream video under the activity's statement, with a button that
 * completes the activity with the score '100'. The button disappears once the activity is over, so
 * it can't be completed a second time from here. A missing address reaches the embed as an empty
 * string.
 */
import { isOver } from '~/core/round/selectors';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { MicrosoftStreamEmbed } from '~/shell/ui/media/MicrosoftStreamEmbed';
import type { ActivityPlayerProps } from '../contract';
import { Statement } from '../frame/Statement';
import './VideoMicrosoftStream.css';
import './question.css';

/** Microsoft Stream does not report the end of a video, so the learner confirms having watched it. */
export function VideoMicrosoftStream({ activity, round, onActivityCompleted }: ActivityPlayerProps) {
  const t = useTranslate();
  return (
    <div className="VideoMicrosoftStream">
      <div className="Essay__question color-dark">
        <Statement activity={activity} />
      </div>
      <div className="VideoMicrosoftStream__video">
        <MicrosoftStreamEmbed url={activity.address ?? ''} />
      </div>
      {!isOver(activity, round) && (
        <Button size="small" clickHandler={() => onActivityCompleted(activity, '100')}>
          {t('vyx.microsoftStream.finished')}
        </Button>
      )}
    </div>
  );
}
