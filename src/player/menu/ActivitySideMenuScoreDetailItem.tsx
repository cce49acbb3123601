/*
 * Renders one row of the activity list: position, status icon, optional score, and a title or type
 * label. The status comes from activityStatusOf, while the round decides whether the row can be
 * pressed and whether scores are visible. The row that becomes current scrolls itself into view.
 */
import { useEffect, useRef } from 'react';
import { isTrue } from '~/core/legacy';
import type { Round, RoundActivity } from '~/core/round/payload';
import { useFormatNumber } from '~/core/translation/numbers';
import { useTranslate } from '~/core/translation/translate';
import { learnersTypeLabel } from '~/data/activityTypeTable';
import { pressable } from '~/shell/ui/behaviour/pressable';
import { classNames } from '~/shell/ui/display/classNames';
import { Icon } from '~/shell/ui/display/Icon';
import { RoundStatusIcon } from '~/shell/ui/display/RoundStatusIcon';
import { ACTIVITY_TYPES } from '../activityPlayers';
import { activityStatusOf } from './activityStatus';

interface ItemProps {
  num: number;
  activity: RoundActivity;
  round: Partial<Round>;
  current: boolean;
  isLateWorthless: boolean;
  /** Shows the activity's title instead of its type. */
  showsTitle: boolean;
  nextActivityHandlerMenu: (activity: RoundActivity) => void;
}

/** An activity in the list. Pressing it opens the activity if the module has a free order or is done. */
export function ActivitySideMenuScoreDetailItem(props: ItemProps) {
  const { num, activity, round, current, isLateWorthless, showsTitle, nextActivityHandlerMenu } = props;
  const t = useTranslate();
  const formatNumber = useFormatNumber();
  const row = useRef<HTMLLIElement>(null);
  // Legacy flags go through isTrue instead of a plain truth test. A round that is done opens its
  // rows even if free navigation is off.
  const canOpen = isTrue(round.allowNavigation) || round.status === 'done';
  const state = activityStatusOf({ activity, round, isLateWorthless });
  // A type missing from the table yields undefined here, so its score is still shown if the round
  // shows scores. An activity without a score is then displayed with 0 points.
  const showsScore = isTrue(round.showScore) && !ACTIVITY_TYPES[activity.type]?.isWorthless;

  // Runs on mount and whenever current changes, so the list follows the learner. The 'nearest'
  // option scrolls as little as possible and leaves a visible row where it is. The optional call
  // covers DOM implementations without scrollIntoView, such as jsdom.
  useEffect(() => {
    if (current) row.current?.scrollIntoView?.({ block: 'nearest' });
  }, [current]);

  // Spreading false adds no props, so a row that can't be opened gets no press behaviour at all.
  // The hidden text next to the icon gives screen readers the status that the icon shows.
  return (
    <li
      ref={row}
      className={classNames('ActivitySideMenuScoreDetailItem', canOpen && 'Cursor')}
      aria-current={current ? 'step' : undefined}
    >
      <div
        className="ActivitySideMenuScoreDetailItem__row"
        {...(canOpen && pressable(() => nextActivityHandlerMenu(activity)))}
      >
        <div className="ActivitySideMenuScoreDetailItem__col0 color-4">
          {current && <Icon name="chevron-right" />}
        </div>
        <div className="ActivitySideMenuScoreDetailItem__col1 text-sm bg-color-7 text-bold">{num}</div>
        <RoundStatusIcon status={state.status} />
        <span className="visually-hidden">{t(state.textStatus)}</span>
        <div className="ActivitySideMenuScoreDetailItem__col3 text-sm">
          <div className="ActivitySideMenuScoreDetailItem__label">
            {showsScore && `${formatNumber(activity.score || 0)} ${t('vyx.all.points')}`}
            <div className={classNames('text-xs color-4', !showsTitle && 'text-in-lowercase')}>
              {showsTitle ? (
                <div className="ActivitySideMenuScoreDetailItem__labelTitle text-truncate">
                  {activity.title}
                </div>
              ) : (
                t(learnersTypeLabel(activity.type))
              )}
            </div>
          </div>
        </div>
      </div>
    </li>
  );
}
