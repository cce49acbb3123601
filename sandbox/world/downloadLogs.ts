/** A record that a person has opened or downloaded a file. */
export interface DownloadLog {
  entity_type_id: string;
  entity_id: string;
  user_id: number;
  logged_at: string;
  event_type_log_id?: string;
  competition_id?: number;
  track_id?: number;
  description?: string;
}
