import type { PageMessenger } from './messengers';

declare global {
  interface Window {
    /** Id of the company, on pages of the older platform. */
    customerId?: string;
    /** Host shared by the pages of the older platform. */
    productDomain?: string;
    isNativeApp?: boolean;
  }
}

const address = () => window.location.href;
const WIDE_SCREEN = 960;

interface Person {
  customerId?: string;
  userId?: string;
  isMobApp?: boolean;
}

/** Functions of the older platform that companies' own pages still call. */
export const utilsWith = (messenger: PageMessenger) => {
  const Utils = {
    setDocumentDomain() {
      if (window.productDomain && !Utils.isLocalHost()) document.domain = window.productDomain;
    },
    isOffLine: () => address().includes('file:///'),
    isLocalHost: () => address().includes('localhost'),
    orientation: () => (window.screen.width > window.screen.height ? 'landscape' : 'portrait'),

    /** Folder with the page for this screen size; false if the current page is already in this folder. */
    getMobOrPlatform(origin?: string, hasMobileVersion = false): string | false {
      const isWide = Math.max(window.screen.width, window.screen.height) >= WIDE_SCREEN;
      const folder = isWide || !hasMobileVersion ? 'platform' : 'mob';
      return origin && origin !== 'phonegap' && origin.includes(folder) ? false : `${folder}/`;
    },
    appRedirect(page: string, origin?: string, shouldCheckLocalHost = false, hasMobileVersion = false) {
      if (shouldCheckLocalHost && Utils.isLocalHost()) return;
      const folder = Utils.getMobOrPlatform(origin, hasMobileVersion);
      if (folder) window.location.href = `../${folder}${page}`;
    },

    URLToObject: (): Record<string, string> =>
      Object.fromEntries(
        window.location.search
          .slice(1)
          .split('&')
          .filter(Boolean)
          .map((pair) => [pair.split('=')[0], pair.split('=').slice(1).join('=')]),
      ),

    logout({ customerId, userId, isMobApp = false }: Person = {}, more: Record<string, string> = {}) {
      if (window.isNativeApp) messenger.sendMessage('clearLocalStorage');
      const hasPerson = customerId && userId;
      const person: Record<string, string> = hasPerson
        ? { customerId, isMobApp: String(isMobApp), userId }
        : { customerId: window.customerId ?? '' };
      const page = hasPerson ? '../xmlData/setLogout.aspx' : '/Default.aspx';
      setTimeout(() => {
        window.location.href = `${page}?${new URLSearchParams({ ...person, ...more })}`;
      }, 1);
    },

    /** Responses of the older platform contain "|" in place of "/". */
    stripAnswer: (answer: string) => answer.replaceAll('|', '/'),
    setTitle() {
      if (window.isNativeApp) document.title = `App - ${document.title}`;
    },
    changeLanguage(language: string) {
      const sheet = document.querySelector<HTMLLinkElement>('#themeLocalizationCss');
      if (sheet) sheet.href = sheet.href.replace(/[^/]+(?=\/[^/]*$)/, () => encodeURIComponent(language));
      try {
        window.sessionStorage.setItem('language', language);
      } catch {
        // Some browsers block storage for pages in a frame.
      }
    },
  };
  return Utils;
};
