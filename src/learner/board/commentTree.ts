import type { WikiComment } from './questions';

/** A comment with its depth: 1 for comments on the answer, one more for each reply. */
export interface PlacedComment {
  comment: WikiComment;
  depth: number;
}

/**
 * Moves replies below their comment, unless that comment is deleted or further down the list. Deleted
 * comments stay in the result, because somebody may be writing a reply.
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
