/** A comment on an activity of a module, or an answer to one. */
export interface ActivityComment {
  activity_comment_id: number;
  round_id: number;
  activity_id: number;
  /** the comment that it answers */
  parent_id: number | null;
  comment: string;
  last_update_date: string;
  user_id: number;
}

/** A like; the code names its kind: "ca" for comments on activities, "CG" for those on posts. */
export interface Like {
  entity_type: string;
  entity_id: number;
  user_id: number;
}
