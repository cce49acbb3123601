import type { AppConfig } from '~/core/config';
import { renewedAddress } from '~/core/files/fileAddresses';

interface PageFacts {
  pathname: string;
  customerId?: string;
  languageId?: string;
  /** the theme in force */
  themeName: string | null;
  /** a new visit sees a changed style sheet */
  openedAt: number;
  /** when this visit has changed one */
  styleTimestamp: number | null;
  titleSetting?: string;
  isCustomDomain: boolean;
}

/** Style sheets of the page: the environment's theme and the instance's own. */
export function styleSheetsOf(facts: PageFacts, { s3 }: Pick<AppConfig, 's3'>): string[] {
  const { pathname, customerId, themeName, openedAt, styleTimestamp } = facts;
  const isEnvironment = pathname.includes('/competition');
  const isInstancePage = isEnvironment || pathname.includes('/home') || pathname.includes('/menu');
  const sheets: string[] = [];
  if (isEnvironment && themeName) {
    const address = `${s3.THEME_BUCKET_URL}/${encodeURIComponent(themeName)}/theme-vyx.css`;
    sheets.push(renewedAddress(address, styleTimestamp));
  }
  if (isInstancePage && customerId) {
    sheets.push(
      `${s3.BASE_BUCKET_URL}/${customerId}/custom/custom-vyx.css?timestamp=${styleTimestamp ?? openedAt}`,
    );
  }
  return sheets;
}

/** Classes of the document element, at which instance style sheets aim. */
export function documentClassesOf({ pathname, languageId }: PageFacts): string[] {
  const environmentId = /.*\/competition\/([^/]+)/.exec(pathname)?.[1];
  return [environmentId && `custom-${environmentId}`, languageId && `language-${languageId}`].filter(
    (name): name is string => Boolean(name),
  );
}

export function titleOf({ titleSetting, isCustomDomain }: PageFacts): string {
  if (isCustomDomain) return titleSetting || 'Entrar';
  return titleSetting ? `Orvane | ${titleSetting}` : 'Orvane';
}
