import { appConfig } from '../config';
import { isCustomDomain } from '../session/instanceHost';
import { textCipher } from '../texts/textCipher';

/** For how many milliseconds the address of a course's page is valid. */
const VALID_FOR = 2 * 60 * 1000;

interface CourseWindow {
  address: string;
  /** origin of the page that runs the course, which differs from that of the course */
  origin: string;
}

interface Opening {
  /** company whose folder holds the course */
  customerId: string;
  /** true to encrypt the course's address while people use the application on a company's own domain */
  isWrapped?: boolean;
}

/**
 * Returns the address of the page that runs a course. The page separates its parameters by "?" instead of
 * "&".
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
