import type { CSSProperties, ReactNode } from 'react';
import { Link, useLocation, useParams } from 'react-router';
import { openUrl } from '~/core/addresses/addresses';
import { isNativeApp } from '~/core/device/nativeShell';
import { type AppThunk, useAppDispatch } from '~/core/store/store';
import { startTour } from '~/core/store/ui';
import { pressable } from '~/shell/ui/behaviour/pressable';
import type { Align, Direction } from '~/shell/ui/dialogs/placement';
import { selectIsAvatarDemanded } from '../avatar/avatarType';
import { addressOf } from '../places';
import { ChoiceDropdown } from './ChoiceDropdown';
import type { OfferedItem } from './menuEntries';

interface MenuTargetProps {
  item: OfferedItem;
  children: ReactNode;
  className: string;
  /** Class that is added while the item's page is open. */
  currentClassName?: string;
  id?: string;
  style?: CSSProperties;
  /** Accessible name for an item without text. */
  label?: string;
  /** Direction in which an item's list opens. */
  direction?: Direction;
  align?: Align;
}

/**
 * Starts the help or opens an item's outside address. Outside addresses stay closed until the learner has the
 * avatar that the environment requires.
 */
export const runItem =
  ({ attributes, entry }: OfferedItem): AppThunk =>
  (dispatch, getState) => {
    if (entry.opens === 'help') dispatch(startTour());
    if (entry.opens !== 'ownAddress' || selectIsAvatarDemanded(getState())) return;
    const { externalLinkUrl = '', openExternalLinkOnNewTab } = attributes;
    const opensBeside = isNativeApp() || openExternalLinkOnNewTab === 'true';
    openUrl(externalLinkUrl, opensBeside ? undefined : '_self');
  };

/** Draws an item of any of the environment's menus as a link, a button or a list, depending on the item. */
export function MenuTarget(props: MenuTargetProps) {
  const { item, children, className, currentClassName, label, direction, align, ...block } = props;
  const dispatch = useAppDispatch();
  const { pathname } = useLocation();
  const { competitionId } = useParams();
  const { opens, baseRoute } = item.entry;

  if (typeof opens === 'string') {
    const role = opens === 'ownAddress' ? 'link' : 'button';
    const press = pressable(() => dispatch(runItem(item)), { role, label });
    return (
      <div {...block} className={className} {...press}>
        {children}
      </div>
    );
  }
  if ('list' in opens) {
    const button = (
      <div {...block} className={className}>
        {children}
      </div>
    );
    return (
      <ChoiceDropdown list={opens.list} button={button} direction={direction} align={align} label={label} />
    );
  }
  const isCurrent = baseRoute !== undefined && pathname.includes(baseRoute);
  return (
    <Link
      {...block}
      to={addressOf(opens.place, { competitionId })}
      className={isCurrent && currentClassName ? `${className} ${currentClassName}` : className}
      aria-current={isCurrent ? 'page' : undefined}
      aria-label={label}
    >
      {children}
    </Link>
  );
}
