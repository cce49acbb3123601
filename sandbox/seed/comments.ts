/*
 * Flattens comments and their answers into one list, with the likes in a second one. A comment is
 * added before its answers, because they refer to its id as their parent.
 */
import { subHours } from 'date-fns';
import type { Learning } from '../world/learning';

interface Said {
  by: number;
  text: string;
  hoursAgo: number;
  likedBy?: number[];
  /**
   * Answers cannot have answers of their own, so the two loops below reach everything without
   * recursion.
   */
  answers?: Omit<Said, 'answers'>[];
}

/** Comments on an activity with their likes. `firstId` is the id of the first comment. */
export function demoThread(
  place: { round_id: number; activity_id: number },
  firstId: number,
  said: Said[],
  now: Date,
): Pick<Learning, 'activity_comments' | 'likes'> {
  const thread: Pick<Learning, 'activity_comments' | 'likes'> = { activity_comments: [], likes: [] };

  function add({ by, text, hoursAgo, likedBy = [] }: Said, parent_id: number | null): number {
    // The list's length serves as the counter, so it must be read before the push. With `firstId`
    // 500 and two comments already listed, the next one gets 502.
    const activity_comment_id = firstId + thread.activity_comments.length;
    thread.activity_comments.push({
      ...place,
      activity_comment_id,
      parent_id,
      comment: text,
      last_update_date: subHours(now, hoursAgo).toISOString(),
      user_id: by,
    });
    thread.likes.push(
      ...likedBy.map((user_id) => ({ entity_type: 'ca', entity_id: activity_comment_id, user_id })),
    );
    return activity_comment_id;
  }

  for (const comment of said) {
    const id = add(comment, null);
    for (const answer of comment.answers ?? []) add(answer, id);
  }
  return thread;
}
