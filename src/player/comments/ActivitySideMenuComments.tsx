import { isTrue } from '~/core/legacy';
import type { Round, RoundActivity } from '~/core/round/payload';
import { useTranslate } from '~/core/translation/translate';
import { CommentPanel } from './CommentPanel';
import './ActivitySideMenuComments.css';

interface ActivitySideMenuCommentsProps {
  round: Partial<Round>;
  activity: RoundActivity;
}

/** What learners say about the activity that is being played, where it may be commented on. */
export function ActivitySideMenuComments({ round, activity }: ActivitySideMenuCommentsProps) {
  const t = useTranslate();
  const { activityId, comment, commentAnswerMoment, isDone } = activity;
  const isEarly = commentAnswerMoment === 'ActivitiesCommentAfteDone' && !isTrue(isDone);
  if (isTrue(comment) && !isEarly) return <CommentPanel key={activityId} {...{ round, activityId }} />;
  return (
    <p className="ActivitySideMenuComments__warning">
      {t(isTrue(comment) ? 'vyx.activ.comments.availableonlyafteranswer' : 'vyx.activ.comments.notavailable')}
    </p>
  );
}
