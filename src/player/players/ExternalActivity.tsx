import { useState } from 'react';
import { useParams } from 'react-router';
import { openUrl } from '~/core/addresses';
import { isTrue } from '~/core/legacy';
import { addNotificationError, addNotificationSuccess } from '~/core/notices';
import { useAppDispatch } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/Button';
import { HtmlContent } from '~/shell/ui/HtmlContent';
import type { ActivityPlayerProps } from '../contract';
import { ActivityImage } from '../frame/ActivityImage';
import { useTrackAddress } from '../useTrackAddress';
import { ActivityTip } from './ActivityTip';
import './Essay.css';
import { EssayFeedback } from './EssayFeedback';
import { finishOutsideRound } from './outsideRound';

/** A link to somewhere else, or a session in person; using the button completes it. */
export function ExternalActivity({ activity, round, onActivityCompleted }: ActivityPlayerProps) {
  const dispatch = useAppDispatch();
  const t = useTranslate();
  const { competitionId = '' } = useParams();
  const { goTrack } = useTrackAddress(competitionId);
  const [wasOpened, setWasOpened] = useState(false);

  const { address, activityId } = activity;
  const isDone = isTrue(activity.isDone);
  // Modules of one customer are finished through that customer's own page.
  const isFinishedOutside = isTrue(round.tobrelUniversityRound);
  const canFinish = wasOpened || (isFinishedOutside && round.status === 'done' && isTrue(round.waiting));

  function access() {
    if (address) openUrl(address);
    if (!isFinishedOutside) onActivityCompleted(activity);
    else if (round.status !== 'done') setWasOpened(true);
  }

  async function finish() {
    try {
      const { is_completed, message } = await dispatch(
        finishOutsideRound(activityId, round.roundId ?? '', competitionId),
      );
      dispatch(is_completed ? addNotificationSuccess(message) : addNotificationError(message));
      if (is_completed) goTrack();
    } catch (error) {
      dispatch(addNotificationError((error as Error).message));
    }
  }

  return (
    <div className="ExternalActivity">
      <div className="ExternalActivity__body">
        <div className="ExternalActivity__question">
          <HtmlContent html={activity.question ?? ''} />
        </div>
      </div>
      <ActivityImage activity={activity} />
      <ActivityTip activity={activity} />
      <EssayFeedback activity={activity} />
      <div className="ExternalActivity__footer">
        {(address || !isDone) && (
          <Button type="2" size="1" clickHandler={access} testId="ExternalActivity__Access">
            {t(address ? 'vyx.all.access' : 'vyx.activ.external.confirmpresence')}
          </Button>
        )}
      </div>
      <div className="ExternalActivity__footer">
        {canFinish && (
          <Button type="2" size="1" clickHandler={finish}>
            Finalizar atividade
          </Button>
        )}
      </div>
    </div>
  );
}
