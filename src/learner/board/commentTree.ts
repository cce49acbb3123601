import type { WikiComment } from './questions';

/** A comment with its depth below the answer: 1 on the answer itself, one more for each reply. */
export interface PlacedComment {
  comment: WikiComment;
  depth: number;
}

/**
 * The comments that are to be seen, each followed by the replies to it. One that the list holds before what it replies
 * to stands at its own place.
 */
export function commentTree(comments: WikiComment[] = []): PlacedComment[] {
  const shown = comments.filter(({ status }) => status);
  const placed = new Map<number, PlacedComment>();
  const place = (comment: WikiComment, depth: number) => {
    if (placed.has(comment.wiki_comment_id)) return;
    placed.set(comment.wiki_comment_id, { comment, depth });
    for (const reply of shown) if (reply.parent_id === comment.wiki_comment_id) place(reply, depth + 1);
  };
  for (const comment of shown) place(comment, comment.parent_id ? 0 : 1);
  return [...placed.values()];
}
