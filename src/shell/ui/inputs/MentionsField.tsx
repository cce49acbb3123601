import { type ComponentProps, useState } from 'react';
import { Mention, MentionsInput } from 'react-mentions-ts';
import { containsIgnoringAccents } from '~/core/texts/texts';
import { classNames } from '../display/classNames';
import { FieldFrame } from './FieldFrame';
import './MentionsField.css';
import { useField } from './useField';

export type Mentionable = { id: string | number; display: string };

type InputComponent = ComponentProps<typeof MentionsInput>['inputComponent'];

interface MentionsFieldProps {
  /** text with mentions as "@[name](id)" */
  value: string;
  onChange: (value: string) => void;
  people: Mentionable[];
  /** accessible name, also shown while the field is empty */
  label: string;
  /** limit for the visible text, without the ids of the mentioned people */
  maxLength: number;
  readOnly?: boolean;
  /** focuses the field when it appears, such as after a click on "reply" */
  hasFocus?: boolean;
  className?: string;
}

const MOST_SUGGESTIONS = 8;

/**
 * Removes the role of a combobox, which a `textarea` must not have. Screen readers still read the highlighted
 * person.
 */
const TextBox = ({ role, 'aria-expanded': _, ...props }: ComponentProps<'textarea'>) => (
  <textarea {...props} />
);

/** Defined outside the component, because a new function would take the focus at every rendering. */
const takeFocus = (input: HTMLElement | null) => {
  if (!document.activeElement?.matches('textarea')) input?.focus();
};

/** A text field in which "@" suggests people to mention. */
export function MentionsField(props: MentionsFieldProps) {
  const { value, onChange, people, label, maxLength, readOnly, hasFocus, className } = props;
  const field = useField({});
  /** container of the suggestions, which must be inside an open dialog */
  const [host, setHost] = useState<HTMLElement | null>(null);

  return (
    <FieldFrame field={field} block="MentionsField">
      <div ref={setHost}>
        <MentionsInput
          className={classNames('MentionsField__frame', className)}
          classNames={{
            control: 'MentionsField__control FieldFrame__box',
            highlighter: 'MentionsField__marks',
            input: 'MentionsField__input',
            suggestions: 'MentionsField__suggestions Popup',
            suggestionItem: 'Popup__entry',
            suggestionItemFocused: 'Popup__entry--active',
          }}
          value={value}
          id={field.control.id}
          inputComponent={TextBox as InputComponent}
          inputRef={hasFocus ? takeFocus : undefined}
          aria-label={label}
          a11ySuggestionsListLabel={label}
          placeholder={label}
          suggestionsPortalHost={host}
          suggestionsPlacement="auto"
          anchorMode="left"
          spellCheck
          autoResize
          {...{ maxLength, readOnly }}
          onMentionsChange={({ value: changed, plainTextValue }) => {
            if (plainTextValue.length <= maxLength) onChange(changed);
          }}
        >
          <Mention
            trigger="@"
            className="MentionsField__mention"
            displayTransform={(_, name) => `@${name}`}
            appendSpaceOnAdd
            data={(typed) =>
              people
                .filter(({ display }) => containsIgnoringAccents(display, typed))
                .slice(0, MOST_SUGGESTIONS)
            }
          />
        </MentionsInput>
      </div>
    </FieldFrame>
  );
}
