import { save } from '~/core/http/saves';
import { defineLoad } from '~/core/loads/defineLoad';
import type { LanguageId } from '~/core/translation/languages';

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    instanceCustomCss: ResultBody<{ customCssText?: string }>;
  }
}

/** The company's own style sheet, for its editor. */
export const loadInstanceCustomCss = defineLoad({
  entity: 'instanceCustomCss',
  request: (customerId: string) => ({ url: `/${customerId}/infos/customCss`, shouldUseOfflineData: false }),
});

/** The service knows the languages by their place in this list, and wants to hear of each. */
const LANGUAGES: LanguageId[] = ['pt-BR', 'en-US', 'es-ES'];

/** Sets the languages in which the company offers the platform. */
export const saveLanguages = (customerId: string, offered: LanguageId[]) =>
  save({
    url: `/${customerId}/changeLanguages`,
    method: 'post',
    data: LANGUAGES.map(
      (languageId, place) => offered.includes(languageId) && { languageCode: place + 1, languageId },
    ),
  });
