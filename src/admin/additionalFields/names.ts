import { mapValues } from 'es-toolkit';
import { EN_US, ES_ES, type LanguageId, PT_BR } from '~/core/translation/languages';
import type { LanguageText } from '../kit/languageTexts';

/** A name in each language. */
export type Names = Record<LanguageId, string>;

/** The languages in the service's order. */
export const NAME_LANGUAGES = [PT_BR, EN_US, ES_ES] as const;

export const NO_NAMES: Names = { [PT_BR]: '', [EN_US]: '', [ES_ES]: '' };

export const namesOf = (texts?: LanguageText[] | null): Names => ({
  ...NO_NAMES,
  ...Object.fromEntries((texts ?? []).map(({ language_id, text }) => [language_id, text])),
});

/** Languages without a name get the Portuguese one. */
export const textsOf = (names: Names): LanguageText[] =>
  NAME_LANGUAGES.map((language_id) => ({
    language_id,
    text: names[language_id].trim() || names[PT_BR].trim(),
  }));

/**
 * Changes the name in one language. A change to the Portuguese name also changes other names that were equal
 * to it.
 */
export const withName = (names: Names, language: LanguageId, text: string): Names => {
  const isCopy = (name: string) => language === PT_BR && name !== '' && name === names[PT_BR];
  return { ...mapValues(names, (name) => (isCopy(name) ? text : name)), [language]: text };
};

export const codeOf = (names: Names) => names[PT_BR].trim().replaceAll(/\s/g, '_').toLowerCase();
