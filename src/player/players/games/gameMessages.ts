/*
 * Builds the message handlers that both game players share. A handler returns its reply as a
 * message name with a value, or undefined if it has none. `tellDone` is not a handler, so the
 * players call it themselves when a game asks for the activity's status.
 */
import { useRef } from 'react';
import { selectUserRelated } from '~/core/environment/userRelated';
import { isTrue } from '~/core/legacy';
import { addNotificationWarning } from '~/core/notifications/notices';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import type { ActivityPlayerProps } from '../../contract';

/** Replies to the messages that every game may send. */
export function useCommonMessages({
  activity,
  onActivityCompleted,
}: Pick<ActivityPlayerProps, 'activity' | 'onActivityCompleted'>) {
  const dispatch = useAppDispatch();
  const t = useTranslate();
  const related = useAppSelector(selectUserRelated);
  const isToldDone = useRef(false);

  return {
    /** Tells only once that the activity is done, because some games ask repeatedly. */
    tellDone() {
      if (!isTrue(activity.isDone) || isToldDone.current) return;
      isToldDone.current = true;
      dispatch(addNotificationWarning(t('vyx.activ.ludic.warningactivitydone')));
    },
    messages: {
      setAnswer: ({ score }: { score?: unknown }) => {
        // Null must become NaN first, because `Number(null)` is 0 and would complete the activity.
        // Both 85 and '85' are passed on as '85', while 'abc' is ignored.
        if (Number.isFinite(Number(score ?? Number.NaN))) onActivityCompleted(activity, String(score));
        return undefined;
      },
      requestUserRelated: () => ['retrieveUserRelated', related],
      requestParameters: () => ['retrieveParameters', activity.parameters ?? ''],
    } satisfies Record<string, (param: never) => [string, unknown] | undefined>,
  };
}
