import { isOfWeb, readAddress } from '~/core/addresses/addresses';
import { appConfig } from '~/core/config';
import { textCipher } from '~/core/texts/textCipher';
import { pageParameters } from './pageParameters';

const originAt = (address: string) => readAddress(address)?.origin;

/** Whose pages the window shows: those of the file store, the application and the hosts that the deployment names. */
function mayBeFramed(url: URL): boolean {
  const { application, s3, courseOrigins = [] } = appConfig();
  const own = [window.location.origin, originAt(s3.BASE_BUCKET_URL), originAt(application.BASE_FRONT_URL)];
  return isOfWeb(url) && [...own, ...courseOrigins].includes(url.origin);
}

/** An http page within an https one is refused by browsers; in development all is http. */
function withOwnScheme(url: URL): URL {
  if (window.location.protocol === 'https:') url.protocol = 'https:';
  return url;
}

const isPlain = (text: string) => /^https?:/i.test(text);

/** The page that the window was opened for. On a company's own host the application wraps its address. */
export function courseAddressIn(courseUrl = ''): URL {
  const address = isPlain(courseUrl) ? courseUrl : textCipher.decrypt(decodeURIComponent(courseUrl));
  // Earlier versions of the application wrapped the session's token with it.
  const { courseUrl: withoutTail } = pageParameters(`?courseUrl=${address}`);
  const url = readAddress(withoutTail);
  if (!url || !mayBeFramed(url)) throw new Error(`This window does not show ${url?.origin ?? 'such pages'}.`);
  return withOwnScheme(url);
}
