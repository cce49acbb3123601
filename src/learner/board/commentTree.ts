import type { WikiComment } from './questions';

/** A comment with its depth below the answer: 1 on the answer itself, one more for each reply. */
export interface PlacedComment {
  comment: WikiComment;
  depth: number;
}

/**
 * Comments, each followed by the replies to it. A reply stands at its own place if its comment was deleted or comes
 * later in the list. Deleted comments are included, because people may be writing an answer to them.
 */
export function commentTree(comments: WikiComment[] = []): PlacedComment[] {
  const placed = new Map<number, PlacedComment>();
  const place = (comment: WikiComment, depth: number) => {
    if (placed.has(comment.wiki_comment_id)) return;
    placed.set(comment.wiki_comment_id, { comment, depth });
    if (!comment.status) return;
    for (const reply of comments) if (reply.parent_id === comment.wiki_comment_id) place(reply, depth + 1);
  };
  for (const comment of comments) place(comment, comment.parent_id ? 0 : 1);
  return [...placed.values()];
}
