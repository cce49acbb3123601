/*
 * Draws up to three controls above a ranking: a switch between tiles and bars, one button per
 * ranking, and the filter. Nothing is stored here: the parent passes the current values in, and
 * each press goes back through `onBars`, `onChoose` or `walk.applyFilter`. Settings of the
 * competition decide whether the switch and the filter may appear at all.
 */
import { nativeShell } from '~/core/device/nativeShell';
import { selectCompetitionSetting, selectCompetitionSettingEnabled } from '~/core/settings';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { ButtonGroup } from '~/shell/ui/buttons/ButtonGroup';
import { LeaderboardFilter } from './LeaderboardFilter';
import { keyOf, type RankingChoice } from './rankingChoices';
import type { RankingWalk } from './useRankingWalk';

/**
 * Texts for the standard kinds only; a custom ranking's button shows the name that comes with it.
 */
const NAMES = { group: 'vyx.leade.group', individual: 'vyx.leade.individual' };

interface LeaderboardHeaderProps {
  competitionId: string;
  choices: RankingChoice[];
  /**
   * Must be the same object as in `choices`, because `indexOf` finds the active button by
   * identity; a copy would give 0, while the buttons count from 1.
   */
  choice: RankingChoice;
  onChoose: (choice: RankingChoice) => void;
  walk: RankingWalk;
  hasBars: boolean;
  onBars: (hasBars: boolean) => void;
}

/** Controls to choose the ranking, its look and its filter. */
export function LeaderboardHeader(props: LeaderboardHeaderProps) {
  const { competitionId, choices, choice, onChoose, walk, hasBars, onBars } = props;
  const t = useTranslate();
  const hasFilter = useAppSelector((state) =>
    selectCompetitionSettingEnabled(state, 'enable_ranking_group_filter'),
  );
  // A missing mode setting passes too, since undefined differs from "custom".
  const hasTwoViews = useAppSelector(
    (state) =>
      selectCompetitionSettingEnabled(state, 'enable_dual_ranking_individual') &&
      selectCompetitionSetting(state, 'ranking_user_group_list_mode')?.value !== 'custom',
  );
  // The switch is offered only inside a group of the standard group ranking, and not while a
  // person is open.
  const isOfRows = choice.kind === 'group' && walk.group && !walk.person;
  return (
    <div className="Leaderboard__header__col2">
      {hasTwoViews && isOfRows && !nativeShell() && (
        <ButtonGroup activeButton={hasBars ? 2 : 1}>
          <Button icon="th" label={t('vyx.leaderboard.asmodules')} clickHandler={() => onBars(false)} />
          <Button icon="list" label={t('vyx.leaderboard.asbars')} clickHandler={() => onBars(true)} />
        </ButtonGroup>
      )}
      {(choices.length > 1 || choice.custom) && (
        <ButtonGroup key={choices.map(keyOf).join()} activeButton={choices.indexOf(choice) + 1}>
          {choices.map((one) => (
            <Button key={keyOf(one)} clickHandler={() => onChoose(one)}>
              {one.custom?.name ?? t(NAMES[one.kind as keyof typeof NAMES])}
            </Button>
          ))}
        </ButtonGroup>
      )}
      {hasFilter && !choice.custom && (
        <LeaderboardFilter
          competitionId={competitionId}
          filter={walk.filter}
          place={walk.place}
          onApply={walk.applyFilter}
        />
      )}
    </div>
  );
}
