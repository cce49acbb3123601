/*
 * Draws the side column with the learner's picture and shortened name, followed by points, coins
 * and ranking. The values come from useOwnNumbers and the permissions from the company's settings;
 * a single filter joins the two. If no row passes it, the divider and the list are both left out.
 */
import { selectInstanceSettings } from '~/core/settings';
import { useAppSelector } from '~/core/store/store';
import { Icon } from '~/shell/ui/display/Icon';
import { Label } from '~/shell/ui/display/Label';
import { OwnName } from '../OwnName';
import { OwnPicture } from '../OwnPicture';
import { useOwnNumbers } from '../useOwnNumbers';
import './HomeMenuSide.css';

/** The learner's name, picture and points. */
export function HomeMenuSideMain() {
  const settings = useAppSelector(selectInstanceSettings);
  const { isComing, points, coins, position } = useOwnNumbers();
  // Showing the place here takes a setting of its own besides the general one for rankings.
  const hasRanking =
    settings.enable_flag_to_show_ranking_on_my_profile?.enabled && settings.enable_ranking_view?.enabled;

  // The setting enable_my_profile_view governs all rows: when it is off, none passes, whatever the
  // others say. A value of 0 still counts as present, while undefined keeps its row only as long
  // as numbers are coming. With points at 0, coins undefined and nothing more expected, only the
  // points remain.
  const rows = [
    {
      shows: settings.enable_points_view?.enabled,
      icon: 'custom-star',
      label: <Label id="vyx.admin.HomeMenuSideMain.Points" />,
      value: points,
    },
    {
      shows: settings.enable_coins_view?.enabled,
      icon: 'custom-coin',
      label: <Label id="vyx.admin.HomeMenuSideMain.Coins" />,
      value: coins,
    },
    { shows: hasRanking, icon: 'custom-chart', label: 'Ranking', value: position },
  ].filter(
    ({ shows, value }) =>
      shows && settings.enable_my_profile_view?.enabled && (value !== undefined || isComing),
  );
  // The icon serves as the key of a row, so no two rows may share one. The value is keyed by
  // itself, which makes React replace its element when the number changes.
  return (
    <div className="MenuSide__Container MenuSide__ContainerProfileFather">
      <div className="MenuSide__ContainerProfile">
        <OwnPicture size="large--withBorder" className="MenuSide__ProfilePicture">
          <span className="MenuSide__ProfilePictureEdit">
            <Icon name="pencil" size="sm" className="ProfilePicture__EditIcon" />
          </span>
        </OwnPicture>
        <OwnName className="MenuSide__ProfileName" length={20} />
      </div>
      {rows.length > 0 && (
        <div className="Margin__RowDivider">
          <div className="Row__Divider" />
        </div>
      )}
      {rows.length > 0 && (
        <dl className="MenuSide__ColumnContainer">
          {rows.map(({ icon, label, value }) => (
            <div key={icon} className="MenuSide__PointsContainerRow">
              <dt className="MenuSide__RowLeftSection">
                <Icon name={icon} />
                {label}
              </dt>
              <dd key={value} className="MenuSide__RowRigthSection">
                {value}
              </dd>
            </div>
          ))}
        </dl>
      )}
    </div>
  );
}
