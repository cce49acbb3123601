/*
 * Draws the learner's picture and name beside up to three badges for rank, points and coins. The
 * company's settings decide which badges are allowed, and useOwnNumbers supplies the values and
 * tells whether they are still expected. Both conditions are applied in one filter, so the markup
 * below draws whatever is left.
 */
import { isViewportMobile } from '~/core/device/platform';
import { selectInstanceSettings } from '~/core/settings';
import { useAppSelector } from '~/core/store/store';
import { classNames } from '~/shell/ui/display/classNames';
import { Icon } from '~/shell/ui/display/Icon';
import { Label } from '~/shell/ui/display/Label';
import { OwnName } from '../OwnName';
import { OwnPicture } from '../OwnPicture';
import { useOwnNumbers } from '../useOwnNumbers';
import './HomeHeader.css';

/** Band at the top of the classic home, with the learner's name, picture, rank, points and coins. */
export function HomeHeader() {
  const settings = useAppSelector(selectInstanceSettings);
  const { isComing, position, points, coins } = useOwnNumbers();
  // Only picks the class of the name here.
  const canChangeName = settings.enable_profile_update?.enabled;
  // The rank needs both settings, the same pair that HomeMain asks for before it shows the
  // leaderboard.
  const hasPosition = settings.enable_ranking_view?.enabled && settings.enable_general_ranking?.enabled;

  // A badge without a value stays while numbers are still coming, which keeps its place in the
  // band, and goes once none is expected. The test is against undefined, so a learner with 0
  // points still sees the badge with 0.
  const badges = [
    {
      shows: hasPosition,
      use: `leaderboard-${isViewportMobile() ? 'mobile' : 'desktop'}`,
      icon: 'custom-chart',
      label: 'vyx.all.position',
      data: position,
    },
    {
      shows: settings.enable_points_view?.enabled,
      use: 'score',
      icon: 'custom-star',
      label: 'vyx.all.points',
      data: points,
    },
    {
      shows: settings.enable_coins_view?.enabled,
      use: 'coins',
      icon: 'custom-coin',
      label: 'vyx.all.coins',
      data: coins,
    },
  ].filter(({ shows, data }) => shows && (data !== undefined || isComing));
  // The number is keyed by its own value, so React puts in a new element whenever it changes, for
  // example from 10 to 20, instead of altering the text of the old one.
  return (
    <div className="HomeHeader bg-color__HomeHeader color-light">
      <div className="HomeHeader__profilepicture">
        <OwnPicture size="medium" className="HomeHeader__picture" />
        <OwnName
          className={classNames(
            canChangeName ? 'HomeHeader__profilepicture-cursor' : 'HomeHeader__profilepicture__h1',
            'text-noselect',
          )}
        />
      </div>
      {badges.length > 0 && (
        <div className="HomeHeader__badges">
          {badges.map(({ use, icon, label, data }) => (
            <div key={use} className={`HomeHeaderBadge HomeHeader__badge-${use}`}>
              <span className="HomeHeaderBadge__icon">
                <Icon name={icon} />
              </span>
              <strong key={data} className="HomeHeaderBadge__data text-bold">
                {data}
              </strong>
              <span className="HomeHeaderBadge__label">
                <Label id={label} />
              </span>
            </div>
          ))}
        </div>
      )}
    </div>
  );
}
