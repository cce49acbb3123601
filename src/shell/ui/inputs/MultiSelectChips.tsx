import { useTranslate } from '~/core/translation/translate';
import { Icon } from '../display/Icon';
import type { MultiSelectOption } from './AnimatedMultiSelect';

/** Greatest number of chosen options that are shown. Of all others, only the number is shown. */
const MAX_CHIPS = 20;

interface MultiSelectChipsProps {
  chosen: MultiSelectOption[];
  disabled?: boolean;
  onRemove: (option: MultiSelectOption) => void;
}

/** The chosen options. Only the mouse can remove them here; the keyboard does so in the menu. */
export function MultiSelectChips({ chosen, disabled, onRemove }: MultiSelectChipsProps) {
  const t = useTranslate();
  return (
    <>
      {chosen.slice(0, MAX_CHIPS).map((option) => (
        <button
          key={option.value}
          type="button"
          className="MultiSelectBox__chip"
          tabIndex={-1}
          disabled={disabled}
          aria-label={`${t('vyx.ui.remove')} ${option.label}`}
          onClick={(event) => {
            event.stopPropagation();
            onRemove(option);
          }}
        >
          {option.label}
          <Icon name="times" size="xs" />
        </button>
      ))}
      {chosen.length > MAX_CHIPS && <span className="text-sm">+{chosen.length - MAX_CHIPS}</span>}
    </>
  );
}
