import { webAddress } from '~/core/addresses';
import { appConfig } from '~/core/config';
import type { RoundActivity } from '~/core/round/payload';

/** The company from whose folder the shared catalogue is played. */
const CATALOGUE = 'veltra';

/** Pages that lie in the folder named after the activity; any other address is whole. */
const PLAYER_PAGES = ['scormplayer.html', 'orvanescormplayer.html'];

interface CoursePlace {
  course: string;
  /** whose folder it lies in */
  customerId: string;
}

type Course = Pick<RoundActivity, 'activityId' | 'address' | 'readContentFromVeltraInstance'>;

/** Whether there is anything to open: administrators type whole addresses by hand. */
export const hasCourse = ({ address = '' }: Pick<Course, 'address'>) =>
  PLAYER_PAGES.includes(address) || webAddress(address) !== undefined;

/** Where a course lies. Courses of the catalogue are kept once, for all companies. */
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
