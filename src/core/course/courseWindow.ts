import { appConfig } from '../config';
import { isCustomDomain } from '../session/instanceHost';
import type { Session } from '../store/auth';
import { textCipher } from '../textCipher';

/** For so long the window accepts its address. */
const VALID_FOR = 2 * 60 * 1000;

const OWN_PAGE = '/components/CourseWindow/CourseWindow.html';
const SHARED_PAGE = '/_system/components/courseWindow/CourseWindow.html';

interface CourseWindow {
  address: string;
  /** of the page itself, which is not that of the course */
  origin: string;
}

interface Opening extends Pick<Session, 'accessToken'> {
  /** whose folder the course lies in */
  customerId: string;
  /** hides the address of the course from the person, on a company's own host */
  isWrapped?: boolean;
}

/**
 * The page in which a course runs, for now. On a company's own host it is the application's copy, which asks for the
 * session's token by message; elsewhere the one in the file store, which is given it. Parameters begin with "?" there.
 */
export function courseWindowFor(
  course: string,
  { customerId, accessToken, isWrapped }: Opening,
): CourseWindow {
  const now = Date.now();
  const hash = `${now}_${now + VALID_FOR}`;
  const { courseAddressPassphrase, s3 } = appConfig();
  if (!isCustomDomain()) {
    const page = new URL(s3.BASE_BUCKET_URL + SHARED_PAGE);
    return {
      address: `${page.href}?courseUrl=${course}?hash=${hash}?auth=${accessToken}`,
      origin: page.origin,
    };
  }
  const courseUrl =
    isWrapped && courseAddressPassphrase ? encodeURIComponent(textCipher.encrypt(course)) : course;
  const { origin } = window.location;
  return {
    address: `${origin}${OWN_PAGE}?courseUrl=${courseUrl}?hash=${hash}?customerId=/${customerId}/cursos`,
    origin,
  };
}
