import { type LanguageId, PT_BR } from '~/core/translation/languages';

/** A record's text in one language. The administration writes the Portuguese one. */
export interface LanguageText {
  language_id: LanguageId;
  text: string;
}

export const textInPortuguese = (texts: LanguageText[] | undefined) =>
  texts?.find(({ language_id }) => language_id === PT_BR)?.text ?? '';

/** The texts with another Portuguese one; those in other languages stay. */
export const withPortuguese = (texts: LanguageText[] | undefined, text: string): LanguageText[] => [
  ...(texts ?? []).filter(({ language_id }) => language_id !== PT_BR),
  { language_id: PT_BR, text },
];
