import type { LanguageId } from '~/core/translation/languages';
import { loginLanguage } from '~/core/translation/loginText';

/** Chooses the text in the language of the device. */
export const inOwnLanguage = (texts: Record<LanguageId, string>) => texts[loginLanguage()];
