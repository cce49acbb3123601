import { isOfWeb, readAddress } from '~/core/addresses/addresses';
import { appConfig } from '~/core/config';
import { textCipher } from '~/core/texts/textCipher';
import { pageParameters } from './pageParameters';

const originAt = (address: string) => readAddress(address)?.origin;

/** Allows only pages of the file store, of the application and of hosts listed in the configuration. */
function mayBeFramed(url: URL): boolean {
  const { application, s3, courseOrigins = [] } = appConfig();
  const own = [window.location.origin, originAt(s3.BASE_BUCKET_URL), originAt(application.BASE_FRONT_URL)];
  return isOfWeb(url) && [...own, ...courseOrigins].includes(url.origin);
}

const isPlain = (text: string) => /^https?:/i.test(text);

/**
 * Reads the course's address from a parameter, which the application encrypts if it runs on a company's own
 * host.
 */
export function courseAddressIn(courseUrl = ''): URL {
  const address = isPlain(courseUrl) ? courseUrl : textCipher.decrypt(decodeURIComponent(courseUrl));
  // Cut off the session's token, which earlier versions of the application added to the encrypted address.
  const { courseUrl: withoutTail } = pageParameters(`?courseUrl=${address}`);
  const url = readAddress(withoutTail);
  // Browsers refuse http pages inside https pages.
  if (url && window.location.protocol === 'https:') url.protocol = 'https:';
  if (!url || !mayBeFramed(url)) throw new Error(`This window does not show ${url?.origin ?? 'such pages'}.`);
  return url;
}
