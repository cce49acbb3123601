import { useState } from 'react';
import { useController } from 'react-hook-form';
import { PT_BR } from '~/core/translation/languages';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { ButtonGroup } from '~/shell/ui/buttons/ButtonGroup';
import { Help } from '~/shell/ui/dialogs/Help';
import { InputText } from '~/shell/ui/inputs/InputText';
import { NAME_LANGUAGES, type Names, withName } from './names';
import './namesField.css';

interface NamesFieldTexts {
  // All texts of this field are translation keys.
  language: string;
  help: string;
  /** names of the languages: Portuguese, English and Spanish */
  languages: [string, string, string];
  name: string;
  /** error for a missing Portuguese name */
  missing: string;
}

/** Makes a field for a name in three languages, which shows one language at a time. */
export function namesField(texts: NamesFieldTexts) {
  // biome-ignore lint/correctness/noComponentHookFactories: each row of a form is made once
  return function NamesField() {
    const t = useTranslate();
    const [language, setLanguage] = useState<(typeof NAME_LANGUAGES)[number]>(PT_BR);
    const { field, fieldState, formState } = useController<{ names: Names }, 'names'>({
      name: 'names',
      rules: { validate: (names) => Boolean(names[PT_BR].trim()) || texts.missing },
    });
    const error = fieldState.error && t(String(fieldState.error.message));
    const [attempts, setAttempts] = useState(formState.submitCount);
    if (attempts !== formState.submitCount) {
      setAttempts(formState.submitCount);
      // The error concerns the Portuguese name, so show that one.
      if (error) setLanguage(PT_BR);
    }
    return (
      <div className="FormEngine__Field NamesField">
        <div className="NamesField__languages">
          <span>{t(texts.language)}</span>
          <Help>{t(texts.help)}</Help>
          <ButtonGroup activeButton={NAME_LANGUAGES.indexOf(language) + 1}>
            {NAME_LANGUAGES.map((id, place) => (
              <Button key={id} clickHandler={() => setLanguage(id)}>
                {t(texts.languages[place] ?? '')}
              </Button>
            ))}
          </ButtonGroup>
        </div>
        <InputText
          key={language}
          name="name"
          label={t(texts.name)}
          maxLength={100}
          required={language === PT_BR}
          value={field.value[language]}
          meta={{ touched: true, error: language === PT_BR && error }}
          onBlur={field.onBlur}
          onChange={({ target }) => field.onChange(withName(field.value, language, target.value))}
        />
      </div>
    );
  };
}
