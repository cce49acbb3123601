import { originOf, readAddress } from '../addresses/addresses';
import { appConfig } from '../config';

/** All origins of the application. Each map of a track must open on all of them, whichever it was made on. */
export function applicationOrigins(): string[] {
  const { application, companyOrigins = [] } = appConfig();
  const addresses = [
    application.BASE_FRONT_URL,
    application.LOCAL_FRONT,
    window.location.href,
    ...companyOrigins,
  ];
  const urls = addresses.map(readAddress).filter((url) => url !== undefined);
  return [...new Set(urls.map(originOf))];
}

/**
 * Writes the application's origins into the page of a track's map, because the map exchanges messages only
 * with them.
 */
export const nameOrigins = (page: string) =>
  page.replace(
    /(<meta name="application-origins" content=")[^"]*/,
    (_, beginning: string) => beginning + applicationOrigins().join(' ').replaceAll('"', '%22'),
  );
