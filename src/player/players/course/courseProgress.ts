import { sameId } from '~/core/legacy';
import { query } from '~/core/requests/queries';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { selectUser } from '~/core/user/user';

interface CourseProviderProgressEntry {
  email: string;
  course_id: string | number;
  /** From 0 to 100. */
  progress_percentage: number | string;
}

/** Asks the provider for the learner's progress in a course, in percent. */
const fetchProgress =
  (
    list: 'getUserConclusion' | 'getUserProgressPercentage',
    courseId?: string,
  ): AppThunk<Promise<number | undefined>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const { email = '' } = selectUser(getState());
    const { result } = await dispatch(
      query<{ result?: CourseProviderProgressEntry[] | null }>({
        url: `/${customerId}/integrations/alura/sso/${list}`,
        params: { userEmail: email },
      }),
    );
    const own = result?.find(
      (entry) => entry.email.toLowerCase() === email.toLowerCase() && sameId(entry.course_id, courseId),
    );
    return own && Math.trunc(Number(own.progress_percentage));
  };

interface CourseProgress {
  percentage: number;
  /** The provider lists the course as concluded, even if the percentage is below 100. */
  isConclusion: boolean;
}

/** The learner's progress in a course; undefined if the provider does not know the learner there. */
export const findCourseProgress =
  (courseId?: string): AppThunk<Promise<CourseProgress | undefined>> =>
  async (dispatch) => {
    const concluded = await dispatch(fetchProgress('getUserConclusion', courseId));
    if (concluded !== undefined) return { percentage: concluded, isConclusion: true };
    const percentage = await dispatch(fetchProgress('getUserProgressPercentage', courseId));
    return percentage === undefined ? undefined : { percentage, isConclusion: false };
  };

const TOKEN_PLACE = '{token_usuario}';

/** The course's address with a key that signs the learner in. */
export const signedCourseAddress =
  (address = ''): AppThunk<Promise<string>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const { result } = await dispatch(
      query<{ result?: { authorization?: string } }>({
        url: `/${customerId}/integrations/alura/sso/getTokenAuth`,
      }),
    );
    return address.replace(TOKEN_PLACE, () => result?.authorization ?? '');
  };
