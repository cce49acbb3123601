import { useCombobox } from 'downshift';
import type { ComponentProps, KeyboardEvent } from 'react';
import { useWayOut } from '../behaviour/useWayOut';

const { InputChange, InputClick, InputKeyDownArrowDown, InputKeyDownArrowUp, InputKeyDownEnter, ItemClick } =
  useCombobox.stateChangeTypes;

const isChoice = (type: unknown) => type === InputKeyDownEnter || type === ItemClick;

interface OptionListProps<Option> {
  /** id of the text field */
  id: string;
  /** options that match the text */
  options: Option[];
  text: string;
  onText: (text: string) => void;
  onChoose: (option: Option) => void;
  /** keeps the list open after a choice, for further ones */
  staysOpen?: boolean;
  onClose?: () => void;
}

/**
 * A text field with a list of options. The focus stays in the field, while the arrow keys, Enter and Escape
 * control the list.
 */
export function useOptionList<Option>(props: OptionListProps<Option>) {
  const { id, options, text, onText, onChoose, staysOpen = false, onClose } = props;
  const last = options.length - 1;
  const { isOpen, highlightedIndex, openMenu, closeMenu, ...list } = useCombobox({
    items: options,
    itemToString: () => '',
    inputId: id,
    inputValue: text,
    selectedItem: null,
    // Lists that stay open render only their visible options, and scroll to the highlighted option
    // themselves.
    ...(staysOpen && { scrollIntoView: () => {} }),
    stateReducer({ highlightedIndex: from, ...state }, { type, changes }) {
      if (isChoice(type)) return { ...changes, isOpen: staysOpen, highlightedIndex: staysOpen ? from : -1 };
      if (type === InputChange) return { ...changes, isOpen: true, highlightedIndex: 0 };
      if (type === InputClick) return { ...changes, isOpen: true };
      if (!state.isOpen) return changes;
      if (type === InputKeyDownArrowDown) return { ...changes, highlightedIndex: Math.min(from + 1, last) };
      if (type === InputKeyDownArrowUp) return { ...changes, highlightedIndex: Math.max(from - 1, 0) };
      return changes;
    },
    onStateChange({ type, selectedItem }) {
      if (isChoice(type) && selectedItem) onChoose(selectedItem);
    },
    onIsOpenChange: (next) => !next.isOpen && onClose?.(),
  });

  const hasList = isOpen && (options.length > 0 || text !== '');
  useWayOut(closeMenu, { isOpen: hasList });

  const fieldProps = (input: ComponentProps<'input'>) =>
    list.getInputProps({
      autoComplete: 'off',
      ...input,
      'aria-labelledby': undefined,
      ...(!options.length && { 'aria-activedescendant': undefined }),
      onKeyDown(event: KeyboardEvent<HTMLInputElement>) {
        if (event.key === 'Escape') {
          // Escape closes an open list. Only the next Escape reaches the surrounding dialog.
          if (hasList) event.preventDefault();
          else Object.assign(event.nativeEvent, { preventDownshiftDefault: true });
        }
        input.onKeyDown?.(event);
      },
      // Passes on typed text during the event itself. If the text changed later, the caret would jump.
      onChange(event) {
        onText(event.currentTarget.value);
        input.onChange?.(event);
      },
    });

  return {
    isOpen,
    highlightedIndex,
    open: openMenu,
    fieldProps,
    listProps: list.getMenuProps,
    optionProps: list.getItemProps,
  };
}
