import { useRef, useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { Icon } from '../display/Icon';
import type { MultiSelectOption } from './AnimatedMultiSelect';
import './MultiSelectBox.css';
import { usePopup } from '../dialogs/usePopup';
import { MultiSelectChips } from './MultiSelectChips';
import { MultiSelectMenu } from './MultiSelectMenu';
import type { useField } from './useField';
import { useOptionList } from './useOptionList';

const NONE: MultiSelectOption[] = [];

interface MultiSelectBoxProps {
  control: ReturnType<typeof useField>['control'];
  /** entries above the options, such as "select all" */
  shortcuts: MultiSelectOption[];
  options: MultiSelectOption[];
  chosen: MultiSelectOption[];
  placeholder?: string;
  /** whether a visible caption names the field */
  isNamed: boolean;
  onToggle: (option: MultiSelectOption) => void;
}

/** Shows the chosen options with remove buttons, and a search field that opens the menu of all options. */
export default function MultiSelectBox(props: MultiSelectBoxProps) {
  const { control, shortcuts, options, chosen, placeholder, isNamed, onToggle } = props;
  const t = useTranslate();
  const boxRef = useRef<HTMLDivElement>(null);
  const inputRef = useRef<HTMLInputElement>(null);
  const [text, setText] = useState('');
  const sought = text.trim().toLowerCase();
  const entries = [...shortcuts, ...options].filter(({ label }) => label.toLowerCase().includes(sought));

  const list = useOptionList({
    id: control.id,
    options: entries,
    text,
    onText: setText,
    onChoose(option) {
      onToggle(option);
      // Clears the search after "select all". Otherwise, the search would hide the entry "unselect all".
      if (shortcuts.includes(option)) setText('');
      // Selects the search text, so that the next search replaces it. The found options stay in the list
      // until then, so people can choose several of them.
      inputRef.current?.select();
    },
    staysOpen: true,
    onClose: () => setText(''),
  });
  const { popup } = usePopup(boxRef, { isOpen: list.isOpen, maxHeight: 300, hasAnchorWidth: true });

  const { onChange: _, ...described } = control;
  function enter() {
    inputRef.current?.focus();
    list.open();
  }

  return (
    <>
      {/* biome-ignore lint/a11y: a click beside the text field is for the text field, which has the keyboard */}
      <div
        ref={boxRef}
        className="MultiSelectBox FieldFrame__box"
        onClick={control.disabled ? undefined : enter}
      >
        <MultiSelectChips chosen={chosen} disabled={control.disabled} onRemove={onToggle} />
        <input
          {...list.fieldProps({
            ...described,
            ref: inputRef,
            'aria-label': isNamed ? undefined : placeholder,
            placeholder: chosen.length ? undefined : placeholder,
            onKeyDown(event) {
              if (event.key === 'Backspace' && !text && chosen.length) onToggle(chosen.at(-1)!);
            },
          })}
        />
        <Icon name="chevron-down" size="xs" className="MultiSelectBox__arrow" />
      </div>
      <MultiSelectMenu
        entries={list.isOpen ? entries : NONE}
        isChosen={(option) => chosen.some(({ value }) => value === option.value)}
        highlightedIndex={list.highlightedIndex}
        optionProps={list.optionProps}
        {...popup}
        {...list.listProps({
          ref: popup.ref,
          'aria-label': placeholder || t('vyx.admin.all.Select'),
        })}
      />
    </>
  );
}
