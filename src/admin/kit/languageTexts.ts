import { type LanguageId, PT_BR } from '~/core/translation/languages';

/** A record's text in one language. Most editors change only the Portuguese one. */
export interface LanguageText {
  language_id: LanguageId;
  text: string;
}

export const textInPortuguese = (texts: LanguageText[] | undefined) =>
  texts?.find(({ language_id }) => language_id === PT_BR)?.text ?? '';

/** Replaces the Portuguese text and keeps the others. */
export function withPortuguese(texts: LanguageText[] = [], text: string): LanguageText[] {
  const portuguese: LanguageText = { language_id: PT_BR, text };
  const place = texts.findIndex(({ language_id }) => language_id === PT_BR);
  return place < 0 ? [...texts, portuguese] : texts.with(place, portuguese);
}
