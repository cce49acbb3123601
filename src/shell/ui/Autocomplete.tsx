import {
  type ChangeEvent,
  type CSSProperties,
  type KeyboardEvent,
  type MouseEvent,
  useId,
  useState,
} from 'react';
import { useTranslate } from '~/core/translation/translate';
import './Autocomplete.css';
import { classNames } from './classNames';
import './FieldFrame.css';
import { type FieldMeta, ValidationError } from './ValidationError';

export interface Suggestion {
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
  visible?: boolean;
  meta?: FieldMeta;
  customClass?: string;
  style?: CSSProperties;
}

const matching = (suggestions: Suggestion[], text: string) =>
  suggestions.filter(({ label }) => label.toLowerCase().includes(text.toLowerCase()));

/** A text field that suggests what the typed text may mean. */
export function Autocomplete(props: AutocompleteProps) {
  const {
    suggestions,
    isFetching,
    onChange,
    onSuggestionSelected,
    placeholder,
    visible = true,
    meta,
  } = props;
  const t = useTranslate();
  const listId = useId();
  const [text, setText] = useState('');
  const [isOpen, setIsOpen] = useState(false);
  const [position, setPosition] = useState(0);
  if (!visible) return null;

  const matches = matching(suggestions, text);
  const isShown = isOpen && text !== '';
  const hasList = isShown && matches.length > 0;
  // A new list may be shorter than the one in which the person moved down.
  const highlighted = Math.min(position, matches.length - 1);
  const optionId = (index: number) => `${listId}-${index}`;

  function type(event: ChangeEvent<HTMLInputElement>) {
    onChange?.(event);
    setText(event.target.value);
    setPosition(0);
    setIsOpen(true);
  }

  function choose(suggestion: Suggestion | undefined) {
    setIsOpen(false);
    if (!suggestion) return;
    setText(suggestion.label);
    onSuggestionSelected?.(suggestion);
  }

  function handleKey(event: KeyboardEvent) {
    if (!isShown) return;
    const actions: Record<string, () => void> = {
      ArrowUp: () => setPosition(Math.max(highlighted - 1, 0)),
      ArrowDown: () => setPosition(Math.min(highlighted + 1, matches.length - 1)),
      Enter: () => choose(matches[highlighted]),
      Escape: () => setIsOpen(false),
    };
    const action = actions[event.key];
    if (!action) return;
    // Neither the form around it is sent nor the dialog closed.
    event.preventDefault();
    action();
  }

  const option = (suggestion: Suggestion, index: number) => ({
    id: optionId(index),
    'data-id': suggestion.id,
    role: 'option',
    'aria-selected': index === highlighted,
    className: index === highlighted ? 'Autocomplete__suggestion-active' : undefined,
    // The input keeps the focus, or the list would be gone before the click.
    onMouseDown: (event: MouseEvent) => event.preventDefault(),
    onClick: () => choose(suggestion),
  });

  return (
    <div className={classNames('Autocomplete', props.customClass)} style={props.style}>
      <input
        type="text"
        className="Autocomplete__input text-md color-dark FieldFrame__box"
        role="combobox"
        aria-label={placeholder}
        aria-autocomplete="list"
        aria-expanded={hasList}
        aria-controls={hasList ? listId : undefined}
        aria-activedescendant={hasList ? optionId(highlighted) : undefined}
        autoComplete="off"
        placeholder={placeholder}
        value={text}
        onChange={type}
        onKeyDown={handleKey}
        onBlur={() => setIsOpen(false)}
      />
      {hasList && (
        // biome-ignore lint/a11y/noNoninteractiveElementToInteractiveRole: a list to choose from
        <ul id={listId} className="Autocomplete__suggestions text-sm" role="listbox" aria-label={placeholder}>
          {matches.map((suggestion, index) => (
            <li key={suggestion.id ?? suggestion.label} {...option(suggestion, index)}>
              {suggestion.label}
            </li>
          ))}
        </ul>
      )}
      {isShown && !isFetching && matches.length === 0 && (
        <div className="Autocomplete__no-suggestions text-sm" role="status">
          <em>{t('vyx.ui.autocompletenonefound')}</em>
        </div>
      )}
      <ValidationError meta={meta} />
    </div>
  );
}
