import { webAddress } from '~/core/addresses/addresses';
import { appConfig } from '~/core/config';
import type { RoundActivity } from '~/core/round/payload';

/** The company whose folder holds the shared catalogue of courses. */
const CATALOGUE = 'veltra';

/**
 * Courses with one of these addresses lie in the folder of their activity. All other courses have a complete
 * web address.
 */
const PLAYER_PAGES = ['scormplayer.html', 'orvanescormplayer.html'];

interface CoursePlace {
  course: string;
  /** The company in whose folder the course lies. */
  customerId: string;
}

type Course = Pick<RoundActivity, 'activityId' | 'address' | 'readContentFromVeltraInstance'>;

/** Whether the address can be opened: administrators may have mistyped it. */
export const hasCourse = ({ address = '' }: Pick<Course, 'address'>) =>
  PLAYER_PAGES.includes(address) || webAddress(address) !== undefined;

/** Courses of the shared catalogue are stored once, in the catalogue's own folder. */
export function placeOf(
  { activityId, address = '', readContentFromVeltraInstance }: Course,
  ownId: string,
): CoursePlace {
  const { BASE_BUCKET_URL } = appConfig().s3;
  const customerId = readContentFromVeltraInstance === 'true' ? CATALOGUE : ownId;
  const course = PLAYER_PAGES.includes(address)
    ? `${BASE_BUCKET_URL}/${customerId}/cursos/scorm${activityId}/${address}`
    : address.replace(`/${ownId}/cursos/`, `/${customerId}/cursos/`);
  return { course, customerId };
}
