import { isOfWeb, readAddress } from '~/core/addresses/addresses';
import { appConfig } from '~/core/config';
import { textCipher } from '~/core/texts/textCipher';
import { pageParameters } from './pageParameters';

const originAt = (address: string) => readAddress(address)?.origin;

/** Only shows pages of the file store, of the application and of hosts listed in the configuration. */
function mayBeFramed(url: URL): boolean {
  const { application, s3, courseOrigins = [] } = appConfig();
  const own = [window.location.origin, originAt(s3.BASE_BUCKET_URL), originAt(application.BASE_FRONT_URL)];
  return isOfWeb(url) && [...own, ...courseOrigins].includes(url.origin);
}

const isPlain = (text: string) => /^https?:/i.test(text);

/** Address of the course. The application encrypts addresses on a company's own host. */
export function courseAddressIn(courseUrl = ''): URL {
  const address = isPlain(courseUrl) ? courseUrl : textCipher.decrypt(decodeURIComponent(courseUrl));
  // Earlier versions of the application encrypted the session's token together with the address.
  const { courseUrl: withoutTail } = pageParameters(`?courseUrl=${address}`);
  const url = readAddress(withoutTail);
  // Browsers refuse http pages inside https pages.
  if (url && window.location.protocol === 'https:') url.protocol = 'https:';
  if (!url || !mayBeFramed(url)) throw new Error(`This window does not show ${url?.origin ?? 'such pages'}.`);
  return url;
}
