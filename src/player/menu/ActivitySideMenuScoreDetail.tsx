import type { Round, RoundActivity } from '~/core/round/payload';
import {
  selectCompetitionSetting,
  selectInstanceSetting,
  selectInstanceSettingEnabled,
} from '~/core/settings';
import type { StoreState } from '~/core/store/store';
import { useAppSelector } from '~/core/store/store';
import { ActivitySideMenuScoreDetailItem } from './ActivitySideMenuScoreDetailItem';
import './ActivitySideMenuScoreDetail.css';

/** True only where both settings are there and switched off. */
function selectIsLateWorthless(state: StoreState): boolean {
  const lateAnswers = selectInstanceSettingEnabled(state, 'enable_new_environment_screen')
    ? selectCompetitionSetting(state, 'allow_score_for_late_answer')
    : selectInstanceSetting(state, 'allow_score_for_late_answer');
  const partialScore = selectCompetitionSetting(state, 'count_partial_score_in_rankings');
  return lateAnswers?.enabled === false && partialScore?.enabled === false;
}

interface ActivitySideMenuScoreDetailProps {
  activities: RoundActivity[];
  round: Partial<Round>;
  currentActivity: number;
  nextActivityHandlerMenu: (activity: RoundActivity) => void;
}

/** The module's activities with their state and points. */
export function ActivitySideMenuScoreDetail(props: ActivitySideMenuScoreDetailProps) {
  const { activities, round, currentActivity, nextActivityHandlerMenu } = props;
  const isLateWorthless = useAppSelector(selectIsLateWorthless);
  const showsTitles = useAppSelector(
    (state) => selectCompetitionSetting(state, 'allow_title_in_activity')?.enabled === true,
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
