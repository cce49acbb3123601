import type { WikiComment } from './questions';

/** A comment with its depth: 1 for comments on the answer, one more for each reply. */
export interface PlacedComment {
  comment: WikiComment;
  depth: number;
}

/**
 * Comments, each followed by its replies. A reply to a deleted or later comment keeps its own place. Deleted
 * comments are included, because people may be replying to them.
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
