import { isTrue } from '~/core/legacy';
import type { Round, RoundActivity } from '~/core/round/payload';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/Button';
import { IconClickable } from '~/shell/ui/IconClickable';
import './ActivityFooter.css';
import { PageControl } from './PageControl';

interface ActivityFooterProps {
  activity: RoundActivity;
  round: Partial<Round>;
  /** number of the activity shown, from 1 */
  currentActivity: number;
  maxActivity: number;
  enableConfirm: boolean;
  /** an answer is on its way */
  isBusy: boolean;
  onConfirm: () => void;
  nextActivityHandler: () => void;
  prevActivityHandler: () => void;
}

/** Types that are completed by a button of their own. */
const NO_CONFIRM = ['presencial', 'externa', 'individualGoal', 'microsoft_stream'];

/** The way through the activities, and the button that confirms an answer. */
export function ActivityFooter(props: ActivityFooterProps) {
  const { activity, round, currentActivity, maxActivity } = props;
  const t = useTranslate();
  const isDone = isTrue(activity.isDone);
  const canMove = isDone || isTrue(round.allowNavigation);

  return (
    <footer className="Activity__main__footer bg-color-7">
      <div className="Activity__main__footer__col1 color-2">
        {canMove && currentActivity > 1 && (
          <IconClickable
            icon="chevron-left"
            label={t('vyx.admin.Modal.Previous')}
            onClick={props.prevActivityHandler}
          />
        )}
      </div>
      <div className="Activity__main__footer__col2 color-4">
        <PageControl maxPage={maxActivity} currentPage={currentActivity} />
        {!NO_CONFIRM.includes(activity.type) && !isDone && (
          <Button
            type="1"
            testId="Activity__Confirm"
            disabled={!props.enableConfirm}
            clickHandler={props.onConfirm}
          >
            {props.isBusy ? t('vyx.admin.all.Loading') : t('vyx.all.confirm')}
          </Button>
        )}
      </div>
      <div className="Activity__main__footer__col3 color-2">
        {canMove && currentActivity < maxActivity && (
          <IconClickable
            icon="chevron-right"
            label={t('vyx.admin.Modal.Next')}
            onClick={props.nextActivityHandler}
          />
        )}
      </div>
    </footer>
  );
}
