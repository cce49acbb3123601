/*
 * Turns an environment from the store into a row of the list: either a plain link or a row with
 * progress, place and points. Settings in the store make this choice, not the environment itself,
 * so the rows of one list all take the same form. Both forms lead to the same address.
 */
import { useNavigate } from 'react-router';
import { getCompetitionProgressColor, type UserCompetition } from '~/core/environment/userCompetitions';
import {
  selectCompetitionSettingEnabled,
  selectInstanceSettingEnabled,
  selectProgressInMenu,
} from '~/core/settings';
import { type StoreState, useAppSelector } from '~/core/store/store';
import { useFormatNumber } from '~/core/translation/numbers';
import { addressOf } from '../places';
import { BlockCompetitionItem } from './BlockCompetitionItem';
import { CompetitionSelectItem } from './CompetitionSelectItem';

/** Whether scores are shown together with the possible points. */
export const selectShowsMaxScore = (state: StoreState) =>
  selectInstanceSettingEnabled(state, 'enable_new_environment_screen')
    ? selectCompetitionSettingEnabled(state, 'display_max_environment_score')
    : selectInstanceSettingEnabled(state, 'enable_label_maxScore') === true;

/** An environment in the list, with or without the learner's progress, as the company's settings say. */
export function EnvironmentRow({ environment }: { environment: UserCompetition }) {
  // Only null means no progress; any other value of the setting, even an empty one, shows it.
  const showsProgress = useAppSelector((state) => selectProgressInMenu(state) !== null);
  return showsProgress ? (
    <EnvironmentProgress environment={environment} />
  ) : (
    <CompetitionSelectItem competition={environment} />
  );
}

/**
 * Translates the environment's fields into the props of `BlockCompetitionItem`, which knows
 * nothing of the store or the routes.
 */
export function EnvironmentProgress({ environment }: { environment: UserCompetition }) {
  const navigate = useNavigate();
  const formatNumber = useFormatNumber();
  // If set, a score of 50 out of 200 shows as "50/200", otherwise as "50". Each number is
  // formatted before they are joined.
  const hasMaxScore = useAppSelector(selectShowsMaxScore);
  const { competitionId, score, maxScore } = environment;
  return (
    <BlockCompetitionItem
      id={competitionId}
      name={environment.name}
      thumb={environment.thumb}
      position={environment.position}
      progress={environment.percentOfCompetition}
      score={(hasMaxScore ? [score, maxScore] : [score]).map(formatNumber).join('/')}
      enableUserRankingPosition={environment.enableUserRankingPosition}
      enableUserPoints={environment.enableUserPoints}
      progressBarColor={getCompetitionProgressColor(environment)}
      onClick={() => navigate(addressOf('modules', { competitionId }))}
    />
  );
}
