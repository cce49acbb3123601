/**
 * Contents of `credentials.json` in a package. Learners' browsers can read the file, so it must hold no other
 * secrets.
 */
export interface ScormIntegrationCredentials {
  /** signs in only the learners of this package */
  token: string;
  customer_id: string;
  /**
   * tracks that learners must complete before the learning system that runs the package counts the course as
   * completed
   */
  tracks: { trackId: number }[];
  /** addresses with a slash at their end */
  ORVANE_API_URL: string;
  ORVANE_WEBAPP_URL: string;
  /**
   * true opens the platform in a new window, false in a frame within the learning system that runs the
   * package
   */
  openNewWindow?: boolean;
}
