/*
 * Decides from the activity's own flags whether to show the comment panel or a sentence that says
 * why there is none.
 */
import { isTrue } from '~/core/legacy';
import type { RoundActivity } from '~/core/round/payload';
import { useTranslate } from '~/core/translation/translate';
import { CommentPanel, type CommentPanelProps } from './CommentPanel';
import './ActivitySideMenuComments.css';

interface ActivitySideMenuCommentsProps extends Omit<CommentPanelProps, 'activityId'> {
  activity: RoundActivity;
}

/** Shows the comments on the current activity, if the activity allows comments. */
export function ActivitySideMenuComments({ activity, ...panel }: ActivitySideMenuCommentsProps) {
  const t = useTranslate();
  const { activityId, comment, commentAnswerMoment, isDone } = activity;
  // Comments wait for completion only under this one setting. With another value, an unfinished
  // activity shows them at once.
  const isEarly = commentAnswerMoment === 'ActivitiesCommentAfteDone' && !isTrue(isDone);
  // The key mounts a new panel for each activity. The panel clears stored comments only when it
  // mounts and unmounts, so without the key those of the previous activity would stay.
  if (isTrue(comment) && !isEarly)
    return <CommentPanel key={activityId} activityId={activityId} {...panel} />;
  return (
    <p className="ActivitySideMenuComments__warning">
      {t(isTrue(comment) ? 'vyx.activ.comments.availableonlyafteranswer' : 'vyx.activ.comments.notavailable')}
    </p>
  );
}
