import { sameId } from '~/core/legacy';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { selectIsAdmin } from '~/core/user/user';
import { type BoardAction, mayOnBoard } from './boardRights';
import type { WikiQuestion } from './questions';

/** Returns a function that checks the signed-in person's rights to a question or to a post below it. */
export function useMayOnBoard({ answer }: WikiQuestion) {
  const isAdmin = useAppSelector(selectIsAdmin);
  const { userId } = useAppSelector(selectIdentity);
  return (action: BoardAction, authorId?: number) =>
    mayOnBoard(action, { isAdmin, isAuthor: sameId(authorId, userId), isAnswered: Boolean(answer) });
}
