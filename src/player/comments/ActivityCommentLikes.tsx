/*
 * Reads the full list of likes for one comment and derives both the number and the learner's own
 * mark from it, so the two always agree. A press posts to or deletes from the same address that
 * the list came from.
 */
import { query } from '~/core/http/queries';
import { save } from '~/core/http/saves';
import { sameId } from '~/core/legacy';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useAnswer } from '~/core/useAnswer';
import { MAX_TAKE } from '~/data/listConstants';
import { LikeButton } from '~/learner/comments/LikeButton';
import { Spinner } from '~/shell/ui/Spinner';

const WHOLE_LIST = { skip: 0, take: MAX_TAKE };

/** Who likes a comment on an activity, as a heart to press. */
export function ActivityCommentLikes({ commentId }: { commentId: string | number }) {
  const dispatch = useAppDispatch();
  const { customerId, userId } = useAppSelector(selectIdentity);
  const url = `/${customerId}/likes/entityTypes/ca/entities/${commentId}`;
  const { answer, status } = useAnswer(
    query<{ results?: { user_id: number }[] }>({ url, params: WHOLE_LIST }),
  );
  if (status === 'loading') return <Spinner />;

  // Without an answer or results, the heart shows 0 and counts as not liked. Ids are compared with
  // sameId, because the signed-in person's id may be text while user_id is a number.
  const likes = answer?.results ?? [];
  return (
    <LikeButton
      count={likes.length}
      liked={likes.some(({ user_id }) => sameId(user_id, userId))}
      // The heart itself shows that it was taken.
      onChange={(isLiked) => dispatch(save({ url, method: isLiked ? 'post' : 'delete' }, { silent: true }))}
    />
  );
}
