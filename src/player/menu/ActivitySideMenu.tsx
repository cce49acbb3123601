import { isTrue } from '~/core/legacy';
import { roundProgressPercent } from '~/core/round/currentRound';
import type { Round, RoundActivity } from '~/core/round/payload';
import { useTranslate } from '~/core/translation/translate';
import { classNames } from '~/shell/ui/classNames';
import { IconClickable } from '~/shell/ui/IconClickable';
import { ProgressBar } from '~/shell/ui/ProgressBar';
import { ProgressRing } from '~/shell/ui/ProgressRing';
import './ActivitySideMenu.css';
import { ActivitySideMenuScoreDetail } from './ActivitySideMenuScoreDetail';

interface ActivitySideMenuProps {
  round: Partial<Round>;
  activities: RoundActivity[];
  /** number of the activity shown, from 1 */
  currentActivity: number;
  /** on narrow screens the menu lies over the activity */
  isOpen: boolean;
  onClose: () => void;
  nextActivityHandlerMenu: (activity: RoundActivity) => void;
}

/** The learner's standing in the module, beside the activity. */
export function ActivitySideMenu(props: ActivitySideMenuProps) {
  const { round, activities, currentActivity, isOpen, onClose, nextActivityHandlerMenu } = props;
  const t = useTranslate();
  return (
    <aside className={classNames('ActivitySideMenu bg-color-6 color-dark', isOpen && 'Mobile fade-in')}>
      <div className="ActivitySideMenu__close">
        <IconClickable icon="times" onClick={onClose} />
      </div>
      {isTrue(round.showAttempts) && (
        <div className="ActivitySideMenu__attempts">
          {t('vyx.activ.attem.number', { cur: round.attemptNumber, max: round.maxAttempts })}
        </div>
      )}
      {isTrue(round.showScore) && (
        <div className="ActivitySideMenu__score">
          <ProgressRing
            progress={Number(round.percentage) || 0}
            score={Number(round.totalScoreBonus) || 0}
            strokeStyle="stroke-4"
          />
        </div>
      )}
      <div className="ActivitySideMenu__progress">
        <ProgressBar percent={`${roundProgressPercent(round)}%`} />
        {t('vyx.activ.progress', { cur: Number(round.numDoneActivities) || 0, max: activities.length })}
      </div>
      <div className="ActivitySideMenu__list">
        <div className="ActivitySideMenu__list__body">
          <ActivitySideMenuScoreDetail
            activities={activities}
            round={round}
            currentActivity={currentActivity}
            nextActivityHandlerMenu={nextActivityHandlerMenu}
          />
        </div>
      </div>
    </aside>
  );
}
