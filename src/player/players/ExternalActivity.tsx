/*
 * Plays activities that take place elsewhere, behind a link or in person. In ordinary rounds, the
 * access button opens the address, if there is one, and completes the activity in the same press.
 * In rounds finished outside, it only opens the address and unlocks a second button, which
 * dispatches finishOutsideRound.
 */
import { useState } from 'react';
import { useParams } from 'react-router';
import { openUrl, typedAddress } from '~/core/addresses/addresses';
import { isTrue } from '~/core/legacy';
import { isOver } from '~/core/round/selectors';
import { useAppDispatch } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import type { ActivityPlayerProps } from '../contract';
import { ActivityImage } from '../frame/ActivityImage';
import { Statement } from '../frame/Statement';
import { ActivityTip } from './ActivityTip';
import { EssayFeedback } from './EssayFeedback';
import './ExternalActivity.css';
import { finishOutsideRound } from './outsideRound';
import './question.css';

/** A link to another site, or a session in person. Pressing the button completes the activity. */
export function ExternalActivity({ activity, round, onActivityCompleted }: ActivityPlayerProps) {
  const dispatch = useAppDispatch();
  const t = useTranslate();
  const { competitionId = '' } = useParams();
  // Local state, lost when the component unmounts; the finish button then depends on the round's
  // own status again.
  const [wasOpened, setWasOpened] = useState(false);
  // A falsy address makes this a session in person: nothing is opened and the button asks to
  // confirm presence.
  const address = typedAddress(activity.address);

  // Modules of one customer are completed on that customer's own page.
  const isFinishedOutside = isTrue(round.tobrelUniversityRound);
  // Two ways lead to the finish button: access was pressed during this visit, or the outside round
  // is done but still waiting. For example, a reloaded page with status 'done' and waiting set
  // shows it without another press.
  const canFinish = wasOpened || (isFinishedOutside && round.status === 'done' && isTrue(round.waiting));

  function access() {
    if (address) openUrl(address);
    // Completion does not wait for anything from the opened site. If the round is finished outside
    // and already done, the press just opens the address and changes no state.
    if (!isFinishedOutside) onActivityCompleted(activity);
    else if (round.status !== 'done') setWasOpened(true);
  }

  // With an address, the access button stays after the activity is over, so the site can be
  // visited again. Without one, it disappears then, because presence needs no second confirmation.
  return (
    <div className="ExternalActivity">
      <div className="ExternalActivity__body">
        <div className="ExternalActivity__question">
          <Statement activity={activity} />
        </div>
      </div>
      <ActivityImage activity={activity} />
      <ActivityTip activity={activity} round={round} />
      <EssayFeedback activity={activity} />
      <div className="ExternalActivity__footer">
        {(address || !isOver(activity, round)) && (
          <Button look="outlined" clickHandler={access} testId="ExternalActivity__Access">
            {t(address ? 'vyx.all.access' : 'vyx.activ.external.confirmpresence')}
          </Button>
        )}
      </div>
      <div className="ExternalActivity__footer">
        {canFinish && (
          <Button
            look="outlined"
            clickHandler={() => dispatch(finishOutsideRound(competitionId, activity.activityId))}
          >
            {t('vyx.ui.finishactivity')}
          </Button>
        )}
      </div>
    </div>
  );
}
