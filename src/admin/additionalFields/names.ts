import { EN_US, ES_ES, type LanguageId, PT_BR } from '~/core/translation/languages';
import type { LanguageText } from '../languageTexts';

/** What something is called in each language. */
export type Names = Record<LanguageId, string>;

/** As the service lists them. */
export const NAME_LANGUAGES = [PT_BR, EN_US, ES_ES] as const;

export const NO_NAMES: Names = { [PT_BR]: '', [EN_US]: '', [ES_ES]: '' };

export const namesOf = (texts: LanguageText[] = []): Names => ({
  ...NO_NAMES,
  ...Object.fromEntries(texts.map(({ language_id, text }) => [language_id, text])),
});

/** Where there is no name yet, people read the Portuguese one. */
export const textsOf = (names: Names): LanguageText[] =>
  NAME_LANGUAGES.map((language_id) => ({
    language_id,
    text: names[language_id].trim() || names[PT_BR].trim(),
  }));

export const codeOf = (names: Names) => names[PT_BR].trim().replaceAll(/\s/g, '_').toLowerCase();
