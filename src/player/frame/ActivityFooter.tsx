/*
 * Shows the arrows to the neighbouring activities, the dots between them and the confirm button.
 * Everything is derived from the props at each render, and the footer keeps no state of its own.
 * The confirm button appears when it can be used, while an answer is being sent, or while the
 * activity is open and its type doesn't complete itself. It reacts only if `enableConfirm` is set.
 */
import { isTrue } from '~/core/legacy';
import type { Round, RoundActivity } from '~/core/round/payload';
import { isOver } from '~/core/round/selectors';
import { useAppSelector } from '~/core/store/store';
import { selectUi } from '~/core/store/ui';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { IconClickable } from '~/shell/ui/buttons/IconClickable';
import { classNames } from '~/shell/ui/display/classNames';
import { ACTIVITY_TYPES } from '../activityPlayers';
import './ActivityFooter.css';
import { PageControl } from './PageControl';

interface ActivityFooterProps {
  activity: RoundActivity;
  round: Partial<Round>;
  /** Counts from 1. */
  currentActivity: number;
  maxActivity: number;
  enableConfirm: boolean;
  isPosting: boolean;
  /**
   * The learner can't change to another activity yet: an answer is being sent, its feedback is open, or the
   * activity covers the whole screen.
   */
  isHeld: boolean;
  onConfirm: () => void;
  onActivityChange: (number: number) => void;
}

export function ActivityFooter(props: ActivityFooterProps) {
  const { activity, round, currentActivity, maxActivity, isPosting, isHeld, onActivityChange } = props;
  const t = useTranslate();
  const hasPicture = useAppSelector((state) => Boolean(selectUi(state).activityBackground));
  const type = ACTIVITY_TYPES[activity.type];
  // While the learner is held, the activity counts as open even if `isOver` says otherwise. This
  // keeps the confirm button from vanishing while an answer is on its way.
  const isClosed = isOver(activity, round) && !isHeld;
  // The activity closed without an answer. Types marked `isNeverDone` are left out, because a
  // missing answer means nothing for them. The text shows only when there is no confirm button.
  const isUndone = isClosed && !isTrue(activity.isDone) && !type?.isNeverDone;
  // Every type of activity shows the confirm button while an answer waits to be sent again.
  const hasConfirm = props.enableConfirm || isPosting || (!isClosed && !type?.completesItself);
  // Decides whether arrows exist at all, while `isHeld` only disables them. On activity 1 of 5
  // just the right arrow appears, on 5 of 5 just the left one.
  const canMove = isClosed || isTrue(round.allowNavigation);

  return (
    <footer className={classNames('Activity__main__footer', !hasPicture && 'bg-color-7')}>
      <div className="Activity__main__footer__col1 color-2 fa-2x">
        {canMove && currentActivity > 1 && (
          <IconClickable
            icon="chevron-left"
            disabled={isHeld}
            onClick={() => onActivityChange(currentActivity - 1)}
          />
        )}
      </div>
      <div className="Activity__main__footer__col2 color-4">
        <PageControl maxPage={maxActivity} currentPage={currentActivity} />
        {hasConfirm && (
          <Button
            look="strong"
            testId="Activity__Confirm"
            disabled={!props.enableConfirm}
            isReachable
            clickHandler={props.onConfirm}
          >
            {t(isPosting ? 'vyx.ui.sending' : 'vyx.all.confirm')}
          </Button>
        )}
        {isUndone && !hasConfirm && <p className="text-sm">{t('vyx.ui.tryover')}</p>}
      </div>
      <div className="Activity__main__footer__col3 color-2 fa-2x">
        {canMove && currentActivity < maxActivity && (
          <IconClickable
            icon="chevron-right"
            disabled={isHeld}
            onClick={() => onActivityChange(currentActivity + 1)}
          />
        )}
      </div>
    </footer>
  );
}
