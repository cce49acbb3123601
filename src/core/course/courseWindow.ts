import { appConfig } from '../config';
import { isCustomDomain } from '../session/instanceHost';
import { textCipher } from '../texts/textCipher';

/** For how many milliseconds the address of a course's page is valid. */
const VALID_FOR = 2 * 60 * 1000;

interface CourseWindow {
  address: string;
  /** origin of the page, which differs from that of the course */
  origin: string;
}

interface Opening {
  /** company whose folder holds the course */
  customerId: string;
  /** true to encrypt the course's address, which works only on a company's own host */
  isWrapped?: boolean;
}

/**
 * The address of the page that runs a course. Courses cannot read this page, which requests the session's
 * token by message. Each of its parameters begins with "?".
 */
export function courseWindowFor(course: string, { customerId, isWrapped }: Opening): CourseWindow {
  const now = Date.now();
  const { courseAddressPassphrase } = appConfig();
  const courseUrl =
    isWrapped && courseAddressPassphrase && isCustomDomain()
      ? encodeURIComponent(textCipher.encrypt(course))
      : course;
  const { origin } = window.location;
  return {
    address: `${origin}/components/CourseWindow/CourseWindow.html?courseUrl=${courseUrl}?hash=${now}_${now + VALID_FOR}?customerId=/${customerId}/cursos`,
    origin,
  };
}
