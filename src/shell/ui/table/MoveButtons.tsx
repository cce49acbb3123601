import { flushSync } from 'react-dom';
import { useTranslate } from '~/core/translation/translate';
import { Icon } from '../display/Icon';

interface MoveButtonsProps {
  /** tells the row from the others */
  name: string;
  onStep: (direction: -1 | 1) => void;
}

/** The way to reorder rows for those who cannot drag them. */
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
        // The row has moved under the finger: the next press goes on from there.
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
