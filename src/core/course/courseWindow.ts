import { appConfig } from '../config';
import { isCustomDomain } from '../session/instanceHost';
import { textCipher } from '../texts/textCipher';

/** For so long the window accepts its address. */
const VALID_FOR = 2 * 60 * 1000;

interface CourseWindow {
  address: string;
  /** of the page itself, which is not that of the course */
  origin: string;
}

interface Opening {
  /** whose folder the course lies in */
  customerId: string;
  /** hides the address of the course from the person, on a company's own host */
  isWrapped?: boolean;
}

/**
 * The page in which a course runs, for now. It lies on this host, where no course can read it, and asks for the session's
 * token by message. Parameters begin with "?" there.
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
