/*
 * Edits one text in English, Spanish and Portuguese through a single text box, with a button for
 * each language. The parent owns the texts, while the component itself only remembers which
 * language is open, starting with Portuguese. Typing builds a new set of texts and hands it up in
 * an object shaped like an input event.
 */
import { useState } from 'react';
import { EN_US, ES_ES, type LanguageId, PT_BR } from '~/core/translation/languages';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { classNames } from '~/shell/ui/display/classNames';
import { InputText, type InputTextProps } from '~/shell/ui/inputs/InputText';
import type { LanguageText } from '../languageTexts';
import './InputTextLanguage.css';

const LANGUAGES: [id: LanguageId, name: string][] = [
  [EN_US, 'vyx.admin.AttributeForm.English'],
  [ES_ES, 'vyx.admin.AttributeForm.Spanish'],
  [PT_BR, 'vyx.admin.AttributeForm.Portuguese'],
];

interface Texts {
  languages: LanguageText[];
}

export interface InputTextLanguageProps extends Omit<InputTextProps, 'value' | 'onChange' | 'changeHandler'> {
  value: Texts;
  onChange: (event: { target: { id: string; value: Texts } }) => void;
}

/** A field for a text in three languages, which shows one language at a time. */
export function InputTextLanguage(props: InputTextLanguageProps) {
  // `id` falls back to `name`. The event carries this plain id, while the box on the page has the
  // open language in front of it.
  const { name = '', id = name, value, onChange, customClass, style, ...input } = props;
  const t = useTranslate();
  const [current, setCurrent] = useState<LanguageId>(PT_BR);
  // Follows the order of `LANGUAGES` and adds an entry for each language that `value` lacks, so a
  // value with Portuguese alone still yields three entries.
  const languages = LANGUAGES.map(
    ([language_id]): LanguageText =>
      value.languages.find((text) => text.language_id === language_id) ?? { language_id, text: '' },
  );
  // Swaps the text of the open language in a new array and leaves the objects in `value`
  // untouched.
  const change = (text: string) =>
    onChange({
      target: {
        id,
        value: {
          languages: languages.map((one) => (one.language_id === current ? { ...one, text } : one)),
        },
      },
    });
  return (
    <div className={classNames('InputTextLanguage', customClass)} style={style}>
      <InputText
        {...input}
        key={current}
        id={`${current}_${id}`}
        value={languages.find(({ language_id }) => language_id === current)?.text}
        onChange={({ target }) => change(target.value)}
      />
      <div className="langButtons">
        {LANGUAGES.map(([language_id, name]) => (
          <Button
            key={language_id}
            size="tiny"
            look={language_id === current ? 'chosen' : 'outlined'}
            isPressed={language_id === current}
            clickHandler={() => setCurrent(language_id)}
          >
            {t(name)}
          </Button>
        ))}
      </div>
    </div>
  );
}
