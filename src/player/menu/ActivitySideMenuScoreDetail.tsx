import type { Round, RoundActivity } from '~/core/round/payload';
import { selectCompetitionSettingEnabled, selectInstanceSettingEnabled } from '~/core/settings';
import { type StoreState, useAppSelector } from '~/core/store/store';
import { ActivitySideMenuScoreDetailItem } from './ActivitySideMenuScoreDetailItem';
import './ActivitySideMenuScoreDetail.css';

/** Whether late answers earn nothing and partial scores do not count. */
export function selectIsLateWorthless(state: StoreState): boolean {
  const scoresLateAnswers = selectInstanceSettingEnabled(state, 'enable_new_environment_screen')
    ? selectCompetitionSettingEnabled(state, 'allow_score_for_late_answer')
    : selectInstanceSettingEnabled(state, 'allow_score_for_late_answer');
  return !scoresLateAnswers && !selectCompetitionSettingEnabled(state, 'count_partial_score_in_rankings');
}

interface ActivitySideMenuScoreDetailProps {
  activities: RoundActivity[];
  round: Partial<Round>;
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
