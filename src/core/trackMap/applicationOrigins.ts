import { originOf, readAddress } from '../addresses/addresses';
import { appConfig } from '../config';

/** All origins of the application. A track's map that was made on one of them must open on all. */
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

/** Writes the sites that may exchange messages with a map into its page. */
export const nameOrigins = (page: string) =>
  page.replace(
    /(<meta name="application-origins" content=")[^"]*/,
    (_, beginning: string) => beginning + applicationOrigins().join(' ').replaceAll('"', '%22'),
  );
