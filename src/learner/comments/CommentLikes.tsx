import { use, useCallback, useEffectEvent, useState } from 'react';
import { query } from '~/core/http/queries';
import { IN_PASSING, save } from '~/core/http/saves';
import { sameId } from '~/core/legacy';
import { selectIdentity } from '~/core/store/auth';
import { type AppThunk, useAppDispatch, useAppSelector } from '~/core/store/store';
import { MAX_TAKE } from '~/data/listConstants';
import { KnownLikes, type Likes } from './knownLikes';
import { LikeButton } from './LikeButton';

type Id = string | number;

/** What is commented on, as the service calls it: a post of the blog, or an activity. */
type Kind = 'CG' | 'ca';

const addressOf = (customerId: Id, kind: Kind, commentId: Id) =>
  `/${customerId}/likes/entityTypes/${kind}/entities/${commentId}`;

/** Who likes a comment; whether the reader does, where their number is known. */
const askLikes =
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
  /** where the comment tells it */
  count?: number;
}

/** The heart of a comment. What it shows is asked for when it comes into sight: a long discussion has thousands of them. */
export function CommentLikes({ kind, commentId, count }: CommentLikesProps) {
  const dispatch = useAppDispatch();
  const customerId = useAppSelector((state) => selectIdentity(state).customerId);
  const url = addressOf(customerId, kind, commentId);
  const known = use(KnownLikes);
  // The button counts on from here; a later number would hold what has been pressed since.
  const [likes, setLikes] = useState(known.get(url) ?? (count === 0 ? { count, isLiked: false } : undefined));

  function learn(next: Likes) {
    known.set(url, next);
    setLikes((before) => before ?? next);
  }

  const ask = useEffectEvent(() =>
    dispatch(askLikes(url, count)).then(learn, () => setLikes({ count: count ?? 0, isLiked: false })),
  );
  const watch = useCallback((place: HTMLElement | null) => {
    if (!place) return;
    const observer = new IntersectionObserver((entries) => {
      // Several may have come together, of which the first says "not yet".
      if (!entries.some(({ isIntersecting }) => isIntersecting)) return;
      observer.disconnect();
      ask();
    });
    observer.observe(place);
    return () => observer.disconnect();
  }, []);

  async function change(isLiked: boolean) {
    // The heart itself shows that it was taken.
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
