import type { AppConfig } from '~/core/config';
import { renewedAddress } from '~/core/files/fileAddresses';

interface PageFacts {
  pathname: string;
  customerId?: string;
  languageId?: string;
  /** theme of the environment, if the page uses it */
  themeName: string | null;
  /**
   * time when the page was opened; part of style sheet addresses, so that each visit loads the newest version
   */
  openedAt: number;
  /** time when an administrator changed a style sheet during this visit */
  styleTimestamp: number | null;
  titleSetting?: string;
  isCustomDomain: boolean;
}

/** Addresses of the environment's theme and the company's own style sheet. */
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

/** Classes of the `html` element that companies' style sheets rely on. */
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
