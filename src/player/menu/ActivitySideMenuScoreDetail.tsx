/*
 * Renders a round's activities as an ordered list and reads once, for all rows, what depends on
 * settings. The selector works out whether late answers are worth nothing; the component passes
 * that flag and the title setting down, and each row derives its own status from them. Presses
 * travel back up through the handler the parent supplied.
 */
import type { Round, RoundActivity } from '~/core/round/payload';
import {
  selectCompetitionSetting,
  selectCompetitionSettingEnabled,
  selectInstanceSetting,
  selectInstanceSettingEnabled,
} from '~/core/settings';
import { type StoreState, useAppSelector } from '~/core/store/store';
import { ActivitySideMenuScoreDetailItem } from './ActivitySideMenuScoreDetailItem';
import './ActivitySideMenuScoreDetail.css';

/**
 * Whether points for late answers and partial scores are both switched off. A missing setting counts as
 * switched on.
 */
export function selectIsLateWorthless(state: StoreState): boolean {
  // The late setting comes from the competition if the new environment screen is enabled there or,
  // failing that, from the instance. The partial setting below comes from the competition in both
  // cases.
  const late = selectInstanceSettingEnabled(state, 'enable_new_environment_screen')
    ? selectCompetitionSetting(state, 'allow_score_for_late_answer')
    : selectInstanceSetting(state, 'allow_score_for_late_answer');
  const partial = selectCompetitionSetting(state, 'count_partial_score_in_rankings');
  // Compares with false instead of using a negation, because a missing setting gives undefined and
  // must not count as switched off.
  return late?.enabled === false && partial?.enabled === false;
}

interface ActivitySideMenuScoreDetailProps {
  activities: RoundActivity[];
  round: Partial<Round>;
  /**
   * Counted from 1, unlike the array index: with 3, the row at index 2 is the current one.
   */
  currentActivity: number;
  nextActivityHandlerMenu: (activity: RoundActivity) => void;
}

export function ActivitySideMenuScoreDetail(props: ActivitySideMenuScoreDetailProps) {
  const { activities, round, currentActivity, nextActivityHandlerMenu } = props;
  const isLateWorthless = useAppSelector(selectIsLateWorthless);
  const showsTitles = useAppSelector((state) =>
    selectCompetitionSettingEnabled(state, 'allow_title_in_activity'),
  );
  return (
    <ol className="ActivitySideMenuScoreDetail">
      {activities.map((activity, index) => (
        <ActivitySideMenuScoreDetailItem
          key={activity.activityId}
          num={index + 1}
          activity={activity}
          round={round}
          current={index + 1 === currentActivity}
          isLateWorthless={isLateWorthless}
          showsTitle={showsTitles}
          nextActivityHandlerMenu={nextActivityHandlerMenu}
        />
      ))}
    </ol>
  );
}
