/** A spreadsheet uploaded for import. */
export interface ImportOrder {
  import_type: string;
  /** where it lies until it is done */
  file: string;
  /** as the one who sent it is called */
  user_name: string;
}

/** The messages of one row, counted from the first below the heading. */
export interface RowMessages {
  record_number: number;
  messages: string[];
}

/** What has become of the rows; those without messages are in. */
export interface ImportResult {
  rows: number;
  details: RowMessages[];
}
