import { useFormatNumber } from '~/core/translation/numbers';
import { pressable } from '~/shell/ui/behaviour/pressable';
import { Icon } from '~/shell/ui/display/Icon';

interface UserHistoryHeaderCardProps {
  iconName: string;
  description: string;
  count: number;
  /** Scrolls to the table of the entries that this card counts; undefined if the page has no such table. */
  clickHandler?: () => void;
}

export function UserHistoryHeaderCard(props: UserHistoryHeaderCardProps) {
  const { iconName, description, count, clickHandler } = props;
  const format = useFormatNumber();
  return (
    <div className="UserHistory__HeaderCardItem" {...(clickHandler && pressable(clickHandler))}>
      <Icon name={iconName} size="2x" />
      <div className="UserHistory__HeaderCardItem--Infos">
        <strong>{format(count)}</strong>
        <span>{description}</span>
      </div>
    </div>
  );
}
