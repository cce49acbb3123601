import type { RequestConfig } from '~/core/http/httpClients';
import { query } from '~/core/requests/queries';
import { handleRequestError, save } from '~/core/requests/saves';
import { findUnconfirmed, type Trace } from '~/core/requests/sendOnce';
import type { AppThunk } from '~/core/store/store';
import { MAX_TAKE } from '~/data/listConstants';
import type { ProviderCourse } from '~/player/players/course/courseProvider';
import type { SaveContext } from '../../../kit/editors/saveRecordOf';
import { placeActivity } from '../../placing';
import type { ChosenCourses } from './Catalogue';

interface Made {
  activity_id: number;
  title: string;
}

/** Ids of the activities created so far, by the id of their course. Kept while the form is open. */
const madeFrom = ({ once }: SaveContext) => once('courses', async () => new Map<string, number>());

/**
 * Finds the activities that a request has created although its response was lost, in the order of their
 * creation.
 */
function traceOf(courses: ProviderCourse[], { name, customerId }: SaveContext): Trace<Made[], number[]> {
  const titles = courses.map((course) => course.name);
  const load = (): AppThunk<Promise<Made[]>> => async (dispatch) => {
    const params = { activityTypeId: 'alura', status: 'all', take: MAX_TAKE };
    const { results = [] } = await dispatch(
      query<{ results?: Made[] }>({ url: `/${customerId}/activities`, params }, { silent: true }),
    );
    return results.filter(({ title }) => titles.includes(title));
  };
  return {
    name: `courses of ${name}`,
    what: JSON.stringify(courses.map(({ id }) => String(id))),
    before: () => async (dispatch) => (await dispatch(load())).map(({ activity_id }) => activity_id),
    find: (before) => async (dispatch) => {
      const added = (await dispatch(load())).filter(({ activity_id }) => !before.includes(activity_id));
      if (added.length < courses.length) return;
      return added.sort((one, other) => one.activity_id - other.activity_id);
    },
  };
}

/** Creates one activity for each chosen course, except for courses that an earlier attempt has covered. */
export const createActivities =
  ({ courses }: ChosenCourses, context: SaveContext): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const { customerId, address } = context;
    const made = await dispatch(madeFrom(context));
    const note = (what: string, activities: Made[]) => {
      for (const [place, id] of (JSON.parse(what) as string[]).entries()) {
        made.set(id, activities[place]!.activity_id);
      }
    };
    const { name } = traceOf(courses, context);
    const last = await dispatch(findUnconfirmed<{ data: Made[] }>(name)).catch((error: unknown) =>
      handleRequestError(error, dispatch),
    );
    if (last?.found) note(last.what, last.found.data);

    const missing = courses.filter(({ id }) => !made.has(String(id)));
    if (missing.length === 0) return;
    const trace = traceOf(missing, context);
    const activities = missing.map((course) => ({
      course,
      customerId,
      competitionId: Number(address.competitionId ?? 0),
      round_id: Number(address.roundId) || undefined,
      track_id: Number(address.trackId) || undefined,
      skills_activities: [{ skill_id: null }],
      reopen_attempts: false,
    }));
    const request: RequestConfig = {
      url: `/${customerId}/activities/alura`,
      method: 'post',
      data: activities,
    };
    note(trace.what, await dispatch(save<Made[]>(request, { silent: true, trace: trace as Trace })));
  };

/** Adds the new activities to the end of the module, one by one, so that they keep their order. */
export const placeActivities =
  ({ courses }: ChosenCourses, context: SaveContext): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const made = await dispatch(madeFrom(context));
    for (const [place, { id }] of courses.entries()) {
      const activity_id = made.get(String(id));
      // People may have agreed to clear learners' attempts. Do that only once, with the last activity.
      const accepted = place === courses.length - 1 ? context.accepted : [];
      await dispatch(
        context.once(
          `place ${activity_id}`,
          placeActivity({ activity_id, title: '' }, { ...context, accepted }),
        ),
      );
    }
  };
