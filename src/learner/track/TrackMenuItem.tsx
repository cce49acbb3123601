/*
 * Draws one line of the track menu: a heading, or an entry below one. A line reacts to presses
 * only if it has an `onClick` and is not the page already open, which is marked with
 * `aria-current` instead.
 */
import { useTranslate } from '~/core/translation/translate';
import { pressable } from '~/shell/ui/behaviour/pressable';
import { classNames } from '~/shell/ui/display/classNames';
import { Icon } from '~/shell/ui/display/Icon';

interface TrackMenuItemProps {
  label: string;
  icon?: string;
  /** "1" for a mandatory track. */
  isMandatory?: string;
  /** The entry belongs to the heading above. */
  subItem?: boolean;
  /** The entry's page is already open, so choosing the entry does nothing. */
  selected?: boolean;
  /**
   * Leave this out for a heading.
   */
  onClick?: () => void;
}

export function TrackMenuItem(props: TrackMenuItemProps) {
  const { label, icon, isMandatory, subItem, selected, onClick } = props;
  const t = useTranslate();
  // If the line cannot be chosen, the `&&` chain in the spread yields `undefined` or `false`, and
  // spreading either adds no properties to the `div`.
  return (
    <div
      className={classNames(
        'TrackMenuItem text-sm',
        (selected || !subItem) && 'text-bold',
        subItem && 'TrackMenuItem--subitem',
      )}
      aria-current={selected ? 'page' : undefined}
      {...(onClick && !selected && pressable(onClick))}
    >
      {icon && <Icon name={icon} />}
      <span className="TrackMenuItem__label">{label}</span>
      {isMandatory === '1' && (
        <span className="TrackMenuItem--exclamation">
          <Icon name="exclamation-circle" label={t('vyx.admin.HomeTrackMain.Mandatory')} />
        </span>
      )}
    </div>
  );
}
