import { originOf, readAddress } from '../addresses/addresses';
import { appConfig } from '../config';

/** Wherever the application runs: a map is made on one of these sites and opened on all. */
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

/** The page of a map, told whom it may speak with. */
export const nameOrigins = (page: string) =>
  page.replace(
    /(<meta name="application-origins" content=")[^"]*/,
    (_, beginning: string) => beginning + applicationOrigins().join(' ').replaceAll('"', '%22'),
  );
