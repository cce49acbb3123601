/** A comment on an activity, or a reply to a comment. */
export interface ActivityComment {
  activity_comment_id: number;
  round_id: number;
  activity_id: number;
  /** The comment to which this one replies. */
  parent_id: number | null;
  comment: string;
  last_update_date: string;
  user_id: number;
}

/** A like. `entity_type` is "ca" for a comment on an activity, "CG" for a comment on a blog post. */
export interface Like {
  entity_type: string;
  entity_id: number;
  user_id: number;
}
