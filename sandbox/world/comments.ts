/** What somebody has said about an activity of a module, or in answer to such a comment. */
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

/** Somebody likes something; the code says of what kind it is: "ca" for comments on activities, "CG" for those on posts. */
export interface Like {
  entity_type: string;
  entity_id: number;
  user_id: number;
}
