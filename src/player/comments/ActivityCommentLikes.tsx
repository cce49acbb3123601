import { save } from '~/core/http/saves';
import { useApiRequest } from '~/core/http/useApiRequest';
import { sameId } from '~/core/legacy';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { MAX_TAKE } from '~/data/listConstants';
import { LikeButton } from '~/learner/comments/LikeButton';
import { Spinner } from '~/shell/ui/Spinner';

const WHOLE_LIST = { skip: 0, take: MAX_TAKE };

/** Who likes a comment on an activity, as a heart to press. */
export function ActivityCommentLikes({ commentId }: { commentId: string | number }) {
  const dispatch = useAppDispatch();
  const { customerId, userId } = useAppSelector(selectIdentity);
  const url = `/${customerId}/likes/entityTypes/ca/entities/${commentId}`;
  const { data, error } = useApiRequest<{ results?: { user_id: number }[] }>({ url, params: WHOLE_LIST });
  if (!data && !error) return <Spinner />;

  const likes = data?.results ?? [];
  return (
    <LikeButton
      count={likes.length}
      liked={likes.some(({ user_id }) => sameId(user_id, userId))}
      // The heart itself shows that it was taken.
      onChange={(isLiked) => dispatch(save({ url, method: isLiked ? 'post' : 'delete' }, { silent: true }))}
    />
  );
}
