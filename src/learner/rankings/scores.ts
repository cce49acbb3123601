import { selectCompetitionSettingEnabled, selectInstanceSettingEnabled } from '~/core/settings';
import { type StoreState, useAppSelector } from '~/core/store/store';
import { useFormatNumber } from '~/core/translation/numbers';
import { selectShowsMaxScore } from '../environmentChoice/EnvironmentRow';
import type { RankingRow } from './rankingRows';

const DECIMALS = 'display_decimal_numbers_in_the_ranking';

const selectHasDecimals = (state: StoreState) =>
  selectInstanceSettingEnabled(state, 'enable_new_environment_screen')
    ? selectCompetitionSettingEnabled(state, DECIMALS)
    : selectInstanceSettingEnabled(state, DECIMALS) === true;

type Scored = Pick<RankingRow, 'isPercentage' | 'percentage' | 'score' | 'maxScore'>;

/**
 * Returns a function that formats a score. Groups and their people get whole points, unless the company wants
 * decimals.
 */
export function useScoreText(isOfGroup: boolean) {
  const hasDecimals = useAppSelector(selectHasDecimals);
  const formatNumber = useFormatNumber(isOfGroup ? (hasDecimals ? 2 : 0) : undefined);
  return ({ isPercentage, percentage, score }: Scored) =>
    isPercentage ? `${Math.round(percentage)} %` : formatNumber(score);
}

/**
 * Returns a function that formats the possible points, or gives an empty text if the company does not show
 * them.
 */
export function useMaxScoreText() {
  const formatNumber = useFormatNumber();
  const isShown = useAppSelector(selectShowsMaxScore);
  return ({ isPercentage, maxScore }: Scored) =>
    isShown && !isPercentage ? `/${formatNumber(maxScore)}` : '';
}
