import { use, useCallback, useEffectEvent, useState } from 'react';
import { sameId } from '~/core/legacy';
import { query } from '~/core/requests/queries';
import { IN_PASSING, save } from '~/core/requests/saves';
import { selectIdentity } from '~/core/store/auth';
import { type AppThunk, useAppDispatch, useAppSelector } from '~/core/store/store';
import { MAX_TAKE } from '~/data/listConstants';
import { KnownLikes, type Likes } from './knownLikes';
import { LikeButton } from './LikeButton';

type Id = string | number;

/** The service's name for the kind of comment: on a blog post, or on an activity. */
type Kind = 'CG' | 'ca';

const addressOf = (customerId: Id, kind: Kind, commentId: Id) =>
  `/${customerId}/likes/entityTypes/${kind}/entities/${commentId}`;

/** Loads whether the reader likes the comment and, if `count` is unknown, the number of likes. */
const fetchLikes =
  (url: string, count: number | undefined): AppThunk<Promise<Likes>> =>
  async (dispatch, getState) => {
    if (count !== undefined) {
      const request = { url: `${url}/isLiked` };
      const { result } = await dispatch(query<{ result: { is_liked: boolean } }>(request, { silent: true }));
      return { count, isLiked: result.is_liked };
    }
    const { userId } = selectIdentity(getState());
    const request = { url, params: { skip: 0, take: MAX_TAKE } };
    const { results = [] } = await dispatch(
      query<{ results?: { user_id: number }[] }>(request, { silent: true }),
    );
    return { count: results.length, isLiked: results.some(({ user_id }) => sameId(user_id, userId)) };
  };

interface CommentLikesProps {
  kind: Kind;
  commentId: Id;
  /** Number of likes, if the service has sent it with the comment. */
  count?: number;
}

/**
 * Like button of a comment. Its state loads when the button becomes visible, because a discussion can have
 * thousands of comments.
 */
export function CommentLikes({ kind, commentId, count }: CommentLikesProps) {
  const dispatch = useAppDispatch();
  const customerId = useAppSelector((state) => selectIdentity(state).customerId);
  const url = addressOf(customerId, kind, commentId);
  const known = use(KnownLikes);
  // Never changes once it is known, because `LikeButton` itself adds or removes the reader's own like.
  const [likes, setLikes] = useState(known.get(url) ?? (count === 0 ? { count, isLiked: false } : undefined));

  function learn(next: Likes) {
    known.set(url, next);
    setLikes((before) => before ?? next);
  }

  const load = useEffectEvent(() =>
    dispatch(fetchLikes(url, count)).then(learn, () => setLikes({ count: count ?? 0, isLiked: false })),
  );
  const watch = useCallback((place: HTMLElement | null) => {
    if (!place) return;
    const observer = new IntersectionObserver((entries) => {
      // An observer can report several entries at once, and the first may be outdated.
      if (!entries.some(({ isIntersecting }) => isIntersecting)) return;
      observer.disconnect();
      load();
    });
    observer.observe(place);
    return () => observer.disconnect();
  }, []);

  async function change(isLiked: boolean) {
    // The button shows the result, so success needs no notice.
    await dispatch(save({ url, method: isLiked ? 'post' : 'delete' }, IN_PASSING));
    const others = likes ? likes.count - Number(likes.isLiked) : 0;
    learn({ count: others + Number(isLiked), isLiked });
  }

  return (
    <span ref={likes ? undefined : watch}>
      <LikeButton
        key={String(likes !== undefined)}
        count={likes?.count ?? count}
        liked={likes?.isLiked}
        disabled={!likes}
        onChange={change}
      />
    </span>
  );
}
