/*
 * Registers the learner as a participant of a meeting and opens the address that the service
 * returns. `joinMeeting` gives `openWhenKnown` a function that obtains the address, and logs
 * whatever error comes out of it. Its promise is therefore fulfilled after a failure as well, and
 * callers can't tell the two outcomes apart.
 */
import { openWhenKnown } from '~/core/addresses/addresses';
import { logFailure } from '~/core/log';
import { addNotificationSuccess } from '~/core/notifications/notices';
import { handleRequestError, SUCCESS_SAVE_KEY, save } from '~/core/requests/saves';
import type { RoundActivity } from '~/core/round/payload';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { translateAsync } from '~/core/translation/translate';

/**
 * The value becomes part of the request's path, so it has to be spelled as the service expects.
 */
export type MeetingService = 'zoom' | 'teams';

type MeetingActivity = Pick<RoundActivity, 'activityId' | 'parameters'>;

/** Registers the learner for an activity's meeting, and returns the learner's personal address for it. */
const addParticipant =
  (service: MeetingService, { activityId, parameters }: MeetingActivity): AppThunk<Promise<string>> =>
  async (dispatch, getState) => {
    const { customerId, userId } = selectIdentity(getState());
    const response = await dispatch(
      save<{ result?: { join_url?: string } }>(
        {
          url: `/${customerId}/integrations/${service}/participants`,
          method: 'post',
          data: { user_id: userId, activity_id: activityId, meeting_id: parameters },
        },
        { silent: true },
      ),
    );
    const address = response.result?.join_url;
    // A request can succeed and still bring no address. This is handled like a failed request, and
    // returning here keeps the success notice from being shown.
    if (!address) return handleRequestError(new Error('The meeting has no address.'), dispatch);
    // The translated text is awaited first, so the address is handed over only after the notice
    // has been dispatched.
    dispatch(addNotificationSuccess(await dispatch(translateAsync(SUCCESS_SAVE_KEY))));
    return address;
  };

/** Opens the meeting. A notice reports a failure. */
export const joinMeeting =
  (service: MeetingService, activity: MeetingActivity): AppThunk<Promise<void>> =>
  (dispatch) =>
    openWhenKnown(() => dispatch(addParticipant(service, activity))).catch(logFailure);
