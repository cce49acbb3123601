/** A spreadsheet uploaded for import. */
export interface ImportOrder {
  import_type: string;
  /** Path of the uploaded file, which is deleted after the import. */
  file: string;
  /** Name of the person who uploaded the file. */
  user_name: string;
}

/** Messages about a row. `record_number` is 1 for the first row below the heading. */
export interface RowMessages {
  record_number: number;
  messages: string[];
}

/** Result of an import: rows without messages were imported. */
export interface ImportResult {
  rows: number;
  details: RowMessages[];
}
