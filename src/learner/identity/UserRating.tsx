/*
 * Draws the learner's figures in the current environment as up to three columns: position, points
 * and coins. Settings decide which columns exist, and the store supplies the numbers, which are
 * turned into text here before `RatingColumn` lays them out. A column given a place becomes a link
 * to that page, otherwise it is plain content. The title above the columns doubles as the button
 * of a dropdown for changing the environment.
 */
import type { ReactNode } from 'react';
import { Link, useParams } from 'react-router';
import { selectUserCompetition } from '~/core/environment/userCompetitions';
import { selectUserRelated } from '~/core/environment/userRelated';
import { selectCompetitionSettingEnabled } from '~/core/settings';
import { type StoreState, useAppSelector } from '~/core/store/store';
import { useFormatNumber, useFormatPlace } from '~/core/translation/numbers';
import type { CompetitionSettingId } from '~/data/settingIds';
import { EditorShortcut } from '~/shell/EditorShortcut';
import { classNames } from '~/shell/ui/display/classNames';
import { Icon } from '~/shell/ui/display/Icon';
import { Label } from '~/shell/ui/display/Label';
import { selectStorePlace } from '../avatar/avatarType';
import { useIsAppMode } from '../layout/useIsAppMode';
import { EnvironmentsDropdown } from '../menu/ChoiceDropdown';
import { addressOf, type Place } from '../places';
import './UserRating.css';

/**
 * Builds a selector that is true when all the given settings are enabled. The selectors are made
 * once, outside the component, so their identity stays the same between renders.
 */
const isOn =
  (...settingIds: CompetitionSettingId[]) =>
  (state: StoreState) =>
    settingIds.every((id) => selectCompetitionSettingEnabled(state, id));

/**
 * The position needs both settings: with gamification on but the ranking position off, the column
 * is left out.
 */
const showsPosition = isOn('enable_gamification_itens', 'enable_user_ranking_position');
const showsPoints = isOn('enable_user_points');
const showsCoins = isOn('enable_coins', 'enable_user_coins');

/**
 * Text for the learner's place; empty until the place is known. -1 stands for people whom the ranking leaves
 * out.
 */
function positionText(position: number | undefined, formatPlace: (place: number) => string) {
  // This check comes first so that an unknown place stays blank instead of reaching the formatter.
  // For example, undefined gives an empty text, -1 gives "N/A" and 3 goes to `formatPlace`.
  if (position === undefined) return '';
  return position === -1 ? 'N/A' : formatPlace(position);
}

/** Managers can always open the ranking, other learners only if the environment allows it. */
const mayOpenRanking = (state: StoreState) => {
  // A profile other than these two gets no link, and a learner whose flag is undefined gets none
  // either, because the comparison demands true itself.
  const { competitionProfile, enableUserRanking } = selectUserCompetition(state);
  return competitionProfile === 'gestor' || (competitionProfile === 'jogador' && enableUserRanking === true);
};

/** The learner's points and place in the environment, with links to ranking and store. */
export function UserRating() {
  const isAppMode = useIsAppMode();
  const { competitionId } = useParams();
  const formatNumber = useFormatNumber();
  const formatPlace = useFormatPlace();
  // These values can be undefined until they are loaded. The columns then stay blank, so a missing
  // score is not mistaken for a score of 0.
  const { name, position, score } = useAppSelector(selectUserCompetition);
  const { coins } = useAppSelector(selectUserRelated);
  const storePlace = useAppSelector(selectStorePlace);
  const canOpenRanking = useAppSelector(mayOpenRanking);
  // The settings are read one by one and unconditionally, as hooks must run in the same order at
  // each render. The conditions come later, in the markup.
  const shown = {
    position: useAppSelector(showsPosition),
    points: useAppSelector(showsPoints),
    coins: useAppSelector(showsCoins),
  };

  // Points and coins pass through `Number(...) || 0`, so a text that is no number shows as 0
  // rather than NaN. Coins are also rounded down: "12.9" is shown as 12, so that people don't see
  // a coin they have not fully earned.
  return (
    <div className={classNames('UserRating', isAppMode && 'UserRating--app-mode')}>
      <EditorShortcut place="environment" facts={{ competitionId }} />
      <div
        className="UserRating__title color-light bg-color-4 text-truncate text-sm text-noselect"
        title={name}
      >
        <span className="UserRating__title__competitionLabel">
          <Label id="vyx.all.competition" />
        </span>
        <EnvironmentsDropdown
          button={
            <span className="UserRating__title__competitionName text-bold">
              <Icon name="chevron-down" size="xs" />
              <span>{name}</span>
            </span>
          }
        />
      </div>
      <div className="UserRating__body color-dark fill-4">
        {shown.position && (
          <RatingColumn
            column={1}
            icon="custom-chart"
            label="vyx.all.position"
            place={canOpenRanking ? 'ranking' : undefined}
          >
            {positionText(position, formatPlace)}
          </RatingColumn>
        )}
        {shown.points && (
          <RatingColumn column={2} icon="custom-star" label="vyx.all.points">
            {score === undefined ? '' : formatNumber(Number(score) || 0)}
          </RatingColumn>
        )}
        {shown.coins && (
          <RatingColumn column={3} icon="custom-coin" label="vyx.all.coins" place={storePlace}>
            {coins === undefined ? '' : formatNumber(Math.floor(Number(coins) || 0))}
          </RatingColumn>
        )}
      </div>
    </div>
  );
}

interface RatingColumnProps {
  /**
   * Selects the style class and, for 3, the element's id as well.
   */
  column: 1 | 2 | 3;
  icon: string;
  label: string;
  /** The page that opens by a press. */
  place?: Place;
  children: ReactNode;
}

function RatingColumn({ column, icon, label, place, children }: RatingColumnProps) {
  const { competitionId } = useParams();
  // Shared by both forms below, so that a column keeps its class and id whether or not it is a
  // link.
  const block = {
    id: column === 3 ? 'UserRating__body__col3_id' : undefined,
    className: `UserRating__body__col${column}`,
  };
  const contents = (
    <>
      <Icon name={icon} />
      {/* The key redraws a changed number, which plays its animation. */}
      <strong key={String(children)}>{children}</strong>
      <span className="UserRating__label">
        <Label id={label} />
      </span>
    </>
  );
  // Without a place there is nothing to open, so the column must not be a link that the keyboard
  // can reach.
  if (!place) return <div {...block}>{contents}</div>;
  return (
    <Link {...block} to={addressOf(place, { competitionId })}>
      {contents}
    </Link>
  );
}
