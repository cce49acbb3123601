import { isTrue } from '~/core/legacy';
import type { Round, RoundActivity } from '~/core/round/payload';
import { useTranslate } from '~/core/translation/translate';
import { classNames } from '~/shell/ui/classNames';
import { pressable } from '~/shell/ui/pressable';
import { RoundStatusIcon } from '~/shell/ui/RoundStatusIcon';
import { activityStatusOf } from './activityStatus';

interface ItemProps {
  num: number;
  activity: RoundActivity;
  round: Partial<Round>;
  current: boolean;
  isLateWorthless: boolean;
  /** the activity's own title in place of its type */
  showsTitle: boolean;
  nextActivityHandlerMenu: (activity: RoundActivity) => void;
}

/** One activity of the list; in a module with free order it opens that activity. */
export function ActivitySideMenuScoreDetailItem(props: ItemProps) {
  const { num, activity, round, current, isLateWorthless, showsTitle, nextActivityHandlerMenu } = props;
  const t = useTranslate();
  const canOpen = isTrue(round.allowNavigation);
  const { status, textStatus } = activityStatusOf({ activity, round, isLateWorthless });
  const showsScore = isTrue(round.showScore) && activity.type !== 'informativo';

  return (
    <li
      className={classNames('ActivitySideMenuScoreDetailItem', canOpen && 'Cursor')}
      aria-current={current ? 'step' : undefined}
    >
      <div
        className="ActivitySideMenuScoreDetailItem__row"
        {...(canOpen && pressable(() => nextActivityHandlerMenu(activity)))}
      >
        <div className="ActivitySideMenuScoreDetailItem__col1 text-sm bg-color-7 text-bold">{num}</div>
        <RoundStatusIcon status={status} />
        <span className="visually-hidden">{t(textStatus)}</span>
        <div className="ActivitySideMenuScoreDetailItem__col3 text-sm">
          <div className="ActivitySideMenuScoreDetailItem__label">
            {showsScore && `${Number(activity.score) || 0} ${t('vyx.all.points')}`}
            {showsTitle ? (
              <div className="ActivitySideMenuScoreDetailItem__labelTitle text-truncate">
                {activity.title}
              </div>
            ) : (
              <div className="ActivitySideMenuScoreDetailItem__type text-xs">
                {t(`vyx.activ.type.${activity.type}`)}
              </div>
            )}
          </div>
        </div>
      </div>
    </li>
  );
}
