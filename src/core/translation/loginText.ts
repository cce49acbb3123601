import { companyRules } from '~/data/companyRules';
import { type LoginText, type LoginTextKey, loginTexts } from '~/data/loginTexts';
import { addressParam } from '../addresses/navigation';
import { EN_US, ES_ES, type LanguageId, PT_BR } from './languages';

/** Order of the languages in each row of the sign-in texts. */
const LANGUAGES: readonly LanguageId[] = [PT_BR, EN_US, ES_ES];

const BROWSER_LANGUAGES: Record<string, LanguageId> = {
  en: EN_US,
  'en-us': EN_US,
  'en-gb': EN_US,
  es: ES_ES,
  'es-es': ES_ES,
};

/** A visitor's language, from the page's address or otherwise from the browser. */
export function loginLanguage(browserLanguage = navigator.language): LanguageId {
  const named = LANGUAGES.find((language) => language === addressParam('languageId'));
  return named ?? BROWSER_LANGUAGES[browserLanguage.toLowerCase()] ?? PT_BR;
}

export const inLoginLanguage = (text: LoginText, browserLanguage?: string): string =>
  text[LANGUAGES.indexOf(loginLanguage(browserLanguage))] ?? '';

/** A text of the sign-in pages, in the company's version if there is one. */
export const getLoginText = (customerId: string, key: LoginTextKey, browserLanguage?: string): string =>
  inLoginLanguage(companyRules[customerId]?.loginTexts?.[key] ?? loginTexts[key], browserLanguage);
