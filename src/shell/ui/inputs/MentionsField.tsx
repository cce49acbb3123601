import { type ComponentProps, useState } from 'react';
import { Mention, MentionsInput } from 'react-mentions-ts';
import { containsIgnoringAccents } from '~/core/texts/texts';
import { classNames } from '../display/classNames';
import { FieldFrame } from './FieldFrame';
import './MentionsField.css';
import { useField } from './useField';

/** A person who can be mentioned. */
export type Mentionable = { id: string | number; display: string };

type InputComponent = ComponentProps<typeof MentionsInput>['inputComponent'];

interface MentionsFieldProps {
  /** the text with its mentions as "@[name](id)" */
  value: string;
  onChange: (value: string) => void;
  people: Mentionable[];
  /** names the field, and shows while it is empty */
  label: string;
  /** of the text as it reads */
  maxLength: number;
  readOnly?: boolean;
  /** for a field that opens at a press */
  hasFocus?: boolean;
  className?: string;
}

const MOST_SUGGESTIONS = 8;

/** A text of several lines cannot be a combobox; it names the suggested person all the same. */
const TextBox = ({ role, 'aria-expanded': _, ...props }: ComponentProps<'textarea'>) => (
  <textarea {...props} />
);

/** One function for all drawings: a new one would take the focus each time, also from another field. */
const takeFocus = (input: HTMLElement | null) => {
  if (!document.activeElement?.matches('textarea')) input?.focus();
};

/** A text of several lines in which "@" suggests people. */
export function MentionsField(props: MentionsFieldProps) {
  const { value, onChange, people, label, maxLength, readOnly, hasFocus, className } = props;
  const field = useField({});
  /** suggestions open within the part of the page that has the keyboard */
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
