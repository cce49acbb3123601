import { useCallback, useState } from 'react';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { LikeButton } from '../comments/LikeButton';
import { deleteLikeAsync, loadIsLikedAsync, postLikeAsync } from './blogComments';

interface BlogCommentLikesProps {
  commentId: string | number;
  count: number;
}

/**
 * The heart of a comment. Whether the reader is among those who like it is asked when it comes into sight: a long
 * discussion has hundreds of them.
 */
export function BlogCommentLikes({ commentId, count }: BlogCommentLikesProps) {
  const dispatch = useAppDispatch();
  const customerId = useAppSelector((state) => selectIdentity(state).customerId);
  // The button counts on from here; a later number would hold what has been pressed since.
  const [countBefore] = useState(count);
  const [isLiked, setIsLiked] = useState(count ? undefined : false);

  const watch = useCallback(
    (place: HTMLElement | null) => {
      if (!place) return;
      const observer = new IntersectionObserver(([entry]) => {
        if (!entry?.isIntersecting) return;
        observer.disconnect();
        dispatch(loadIsLikedAsync(customerId, commentId)).then(setIsLiked, () => setIsLiked(false));
      });
      observer.observe(place);
      return () => observer.disconnect();
    },
    [dispatch, customerId, commentId],
  );

  const isKnown = isLiked !== undefined;
  return (
    <span ref={isKnown ? undefined : watch}>
      <LikeButton
        key={String(isKnown)}
        count={countBefore}
        liked={isLiked}
        disabled={!isKnown}
        onChange={(wanted) => dispatch((wanted ? postLikeAsync : deleteLikeAsync)(customerId, commentId))}
      />
    </span>
  );
}
