import { flushSync } from 'react-dom';
import { useTranslate } from '~/core/translation/translate';
import { Icon } from '../display/Icon';

interface MoveButtonsProps {
  /** name of the row, for the buttons' accessible names */
  name: string;
  onStep: (direction: -1 | 1) => void;
}

/** Buttons to move a row, for people who can't drag it. */
export function MoveButtons({ name, onStep }: MoveButtonsProps) {
  const t = useTranslate();
  const button = (direction: -1 | 1, icon: string, text: string) => (
    <button
      type="button"
      className="icon-button"
      aria-label={`${text} ${name}`}
      title={text}
      onClick={(event) => {
        event.stopPropagation();
        const { currentTarget } = event;
        flushSync(() => onStep(direction));
        // Focuses the button again, because it has moved with its row and would lose the focus.
        currentTarget.focus();
      }}
    >
      <Icon name={icon} size="xs" />
    </button>
  );

  return (
    <div className="TableRow__move">
      {button(-1, 'chevron-up', t('vyx.admin.Table.MoveUp'))}
      {button(1, 'chevron-down', t('vyx.admin.Table.MoveDown'))}
    </div>
  );
}
