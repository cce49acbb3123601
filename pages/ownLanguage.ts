import type { LanguageId } from '~/core/translation/languages';
import { loginLanguage } from '~/core/translation/loginText';

/** The text in the language of the person's device. */
export const inOwnLanguage = (texts: Record<LanguageId, string>) => texts[loginLanguage()];
