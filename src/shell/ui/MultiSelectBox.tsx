import { useCombobox } from 'downshift';
import { useRef, useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import type { MultiSelectOption } from './AnimatedMultiSelect';
import { Icon } from './Icon';
import './MultiSelectBox.css';
import { MultiSelectChips } from './MultiSelectChips';
import { MultiSelectMenu } from './MultiSelectMenu';
import type { useField } from './useField';
import { usePopupPlacement } from './usePopupPlacement';

const { InputChange, InputClick, InputKeyDownEnter, ItemClick } = useCombobox.stateChangeTypes;

const NONE: MultiSelectOption[] = [];

const isChoice = (type: unknown) => type === InputKeyDownEnter || type === ItemClick;

const inputOf = (id: string) => document.getElementById(id) as HTMLInputElement | null;

interface MultiSelectBoxProps {
  control: ReturnType<typeof useField>['control'];
  /** entries before the options that choose many at once */
  shortcuts: MultiSelectOption[];
  options: MultiSelectOption[];
  chosen: MultiSelectOption[];
  placeholder?: string;
  /** whether a caption names it */
  isNamed: boolean;
  onToggle: (option: MultiSelectOption) => void;
}

/** What is chosen, each with a way to take it out, and a text field that opens the menu of all options. */
export default function MultiSelectBox(props: MultiSelectBoxProps) {
  const { control, shortcuts, options, chosen, placeholder, isNamed, onToggle } = props;
  const t = useTranslate();
  const boxRef = useRef<HTMLDivElement>(null);
  const popupRef = useRef<HTMLDivElement>(null);
  const [text, setText] = useState('');
  const sought = text.trim().toLowerCase();
  const entries = [...shortcuts, ...options].filter(({ label }) => label.toLowerCase().includes(sought));

  const { isOpen, highlightedIndex, getInputProps, getMenuProps, getItemProps, openMenu } = useCombobox({
    items: entries,
    itemToString: () => '',
    inputId: control.id,
    inputValue: text,
    selectedItem: null,
    // The menu brings the highlighted option into view itself.
    scrollIntoView: () => {},
    stateReducer(state, { type, changes }) {
      if (isChoice(type)) return { ...changes, isOpen: true, highlightedIndex: state.highlightedIndex };
      if (type === InputChange) return { ...changes, highlightedIndex: 0 };
      return type === InputClick ? { ...changes, isOpen: true } : changes;
    },
    onStateChange({ type, selectedItem }) {
      if (!isChoice(type) || !selectedItem) return;
      onToggle(selectedItem);
      // The next search replaces this one, whose results stay for further choices.
      inputOf(control.id)?.select();
    },
    onIsOpenChange: (next) => !next.isOpen && setText(''),
  });

  const [width, setWidth] = useState<number>();
  const placement = usePopupPlacement(boxRef, popupRef, {
    isOpen,
    direction: 'down',
    align: 'start',
    contents: [width, entries.length, chosen.length].join(),
  });

  const { onChange: _, ...described } = control;
  function enter() {
    inputOf(control.id)?.focus();
    openMenu();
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
          {...getInputProps({
            ...described,
            ...(!entries.length && { 'aria-activedescendant': undefined }),
            'aria-labelledby': undefined,
            'aria-label': isNamed ? undefined : placeholder,
            placeholder: chosen.length ? undefined : placeholder,
            onFocus: () => setWidth(boxRef.current?.offsetWidth),
            onKeyDown(event) {
              // The dialog around it stays open.
              if (event.key === 'Escape' && isOpen) event.preventDefault();
              if (event.key === 'Backspace' && !text && chosen.length) onToggle(chosen.at(-1)!);
            },
            // Among the changes that are reported later it would make the caret jump.
            onChange: (event) => setText(event.currentTarget.value),
          })}
        />
        <Icon name="chevron-down" size="xs" className="MultiSelectBox__arrow" />
      </div>
      <div
        ref={popupRef}
        popover="manual"
        hidden={!isOpen}
        className="MultiSelectBox__menu"
        style={{ left: placement?.left, top: placement?.top, width }}
      >
        <MultiSelectMenu
          entries={isOpen ? entries : NONE}
          isChosen={(option) => chosen.some(({ value }) => value === option.value)}
          highlightedIndex={highlightedIndex}
          getItemProps={getItemProps}
          {...getMenuProps({
            'aria-labelledby': undefined,
            'aria-label': placeholder || t('vyx.admin.all.Select'),
          })}
        />
      </div>
    </>
  );
}
