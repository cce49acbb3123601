import { type ChangeEvent, type CSSProperties, type FocusEvent, useRef, useState } from 'react';
import { containsIgnoringAccents } from '~/core/texts/texts';
import { useTranslate } from '~/core/translation/translate';
import './Autocomplete.css';
import { usePopup } from '../dialogs/usePopup';
import { classNames } from '../display/classNames';
import { FieldFrame } from './FieldFrame';
import { useField } from './useField';
import { useOptionList } from './useOptionList';
import type { FieldMeta } from './ValidationError';

export interface Suggestion {
  id?: string | number;
  label: string;
  /** address of the suggestion's picture */
  thumb?: string;
}

interface AutocompleteProps {
  suggestions: Suggestion[];
  /** shows all suggestions before anything is typed */
  offersAll?: boolean;
  /** suggestions for the typed text are still loading */
  isFetching?: boolean;
  /**
   * id of the chosen suggestion, or its text if it has no id; if left out, the field remembers the choice
   * itself
   */
  value?: string | number | null;
  onChange?: (event: ChangeEvent<HTMLInputElement>) => void;
  onSuggestionSelected?: (suggestion: Suggestion) => void;
  /** called when people delete the text, and with it the choice */
  onClear?: () => void;
  onBlur?: (event: FocusEvent<HTMLInputElement>) => void;
  /** also the field's accessible name */
  placeholder?: string;
  visible?: boolean;
  meta?: FieldMeta;
  customClass?: string;
  style?: CSSProperties;
}

/** A text field with suggestions. */
export const Autocomplete = ({ visible = true, ...props }: AutocompleteProps) =>
  visible && <SuggestingField {...props} />;

/** Finds the suggestion's text by id. A `value` without a suggestion is shown as it is. */
function textOfChoice(suggestions: Suggestion[], value: AutocompleteProps['value']): string {
  const chosen = suggestions.find(({ id }) => id !== undefined && String(id) === String(value));
  return chosen?.label ?? (typeof value === 'string' ? value : '');
}

function SuggestingField(props: Omit<AutocompleteProps, 'visible'>) {
  const { suggestions, offersAll = false, isFetching, value, ...others } = props;
  const { onSuggestionSelected, onClear, placeholder, ...frame } = others;
  const t = useTranslate();
  const isHeld = value !== undefined;
  const [typed, setTyped] = useState<string>();
  const field = useField({
    ...frame,
    onBlur(event: FocusEvent<HTMLInputElement>) {
      // Removes text that people typed without choosing a suggestion, because it would look like their
      // choice.
      if (isHeld) setTyped(undefined);
      frame.onBlur?.(event);
    },
  });
  const inputRef = useRef<HTMLInputElement>(null);
  const text = typed ?? textOfChoice(suggestions, value);
  // With `offersAll`, only typed text filters the list: people who have chosen something can still see all
  // suggestions.
  const sought = offersAll ? (typed ?? '') : text;
  const matches =
    sought || offersAll ? suggestions.filter(({ label }) => containsIgnoringAccents(label, sought)) : [];
  const list = useOptionList({
    id: field.control.id,
    options: matches,
    text,
    onText(entered) {
      setTyped(entered);
      if (!entered) onClear?.();
    },
    onChoose(suggestion) {
      setTyped(isHeld ? undefined : suggestion.label);
      onSuggestionSelected?.(suggestion);
    },
  });
  const isOpen = list.isOpen && (text !== '' || offersAll) && (matches.length > 0 || !isFetching);
  const { popup } = usePopup(inputRef, { isOpen, maxHeight: 300, hasAnchorWidth: true });

  return (
    <FieldFrame {...frame} block="Autocomplete" field={field}>
      <input
        type="text"
        className="Autocomplete__input text-md color-dark FieldFrame__box"
        {...list.fieldProps({ ...field.control, ref: inputRef, placeholder, 'aria-label': placeholder })}
      />
      <div {...popup} className="Popup">
        <ul
          className="Autocomplete__suggestions text-sm"
          hidden={!matches.length}
          {...list.listProps({ 'aria-label': placeholder })}
        >
          {matches.map((suggestion, index) => (
            <li
              key={suggestion.id ?? suggestion.label}
              data-id={suggestion.id}
              {...list.optionProps({ item: suggestion, index })}
              className={classNames(
                'Popup__entry',
                index === list.highlightedIndex && 'Popup__entry--active Autocomplete__suggestion-active',
              )}
            >
              {suggestion.thumb && <img className="Autocomplete__thumb" src={suggestion.thumb} alt="" />}
              {suggestion.label}
            </li>
          ))}
        </ul>
        {matches.length === 0 && (
          <div className="Autocomplete__no-suggestions Popup__none text-sm" role="status">
            <em>{t('vyx.ui.autocompletenonefound')}</em>
          </div>
        )}
      </div>
    </FieldFrame>
  );
}
