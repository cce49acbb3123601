/*
 * Renders a text field whose popup offers the suggestions that match the typed text.
 * SuggestingField keeps that text in its own state, filters the caller's list with it on each
 * render, and gives the matches to useOptionList, whose props are spread over the input, the list
 * and its entries. The same matches decide whether usePopup shows the popup, and whether it holds
 * entries or the message that none were found.
 */
import { type ChangeEvent, type CSSProperties, useRef, useState } from 'react';
import { containsIgnoringAccents } from '~/core/texts';
import { useTranslate } from '~/core/translation/translate';
import './Autocomplete.css';
import { classNames } from './classNames';
import { FieldFrame } from './FieldFrame';
import { useField } from './useField';
import { useOptionList } from './useOptionList';
import { usePopup } from './usePopup';
import type { FieldMeta } from './ValidationError';

export interface Suggestion {
  /**
   * Serves as the React key; where it is missing the label does, so suggestions without an id need
   * distinct labels.
   */
  id?: string | number;
  label: string;
}

interface AutocompleteProps {
  suggestions: Suggestion[];
  /** those for the typed text are still on their way */
  isFetching?: boolean;
  onChange?: (event: ChangeEvent<HTMLInputElement>) => void;
  onSuggestionSelected?: (suggestion: Suggestion) => void;
  /** names the field too */
  placeholder?: string;
  /**
   * False unmounts the field, so the typed text is gone when it is shown again.
   */
  visible?: boolean;
  meta?: FieldMeta;
  customClass?: string;
  style?: CSSProperties;
}

/** A text field that suggests what the typed text may mean. */
export const Autocomplete = ({ visible = true, ...props }: AutocompleteProps) =>
  visible && <SuggestingField {...props} />;

function SuggestingField(props: Omit<AutocompleteProps, 'visible'>) {
  const { suggestions, isFetching, onSuggestionSelected, placeholder, ...frame } = props;
  const t = useTranslate();
  const field = useField(frame);
  const inputRef = useRef<HTMLInputElement>(null);
  const [text, setText] = useState('');
  const matches = text ? suggestions.filter(({ label }) => containsIgnoringAccents(label, text)) : [];
  const list = useOptionList({
    id: field.control.id,
    options: matches,
    text,
    onText: setText,
    // The chosen label becomes the typed text, so the matches are filtered anew by it.
    onChoose(suggestion) {
      setText(suggestion.label);
      onSuggestionSelected?.(suggestion);
    },
  });
  // With matches the popup can open even during a fetch. Without them it waits: typing "xy" with
  // no match keeps it closed while isFetching is true, and lets it open with the none-found
  // message afterwards.
  const isOpen = list.isOpen && text !== '' && (matches.length > 0 || !isFetching);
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
