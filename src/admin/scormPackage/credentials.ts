/**
 * Contents of `credentials.json` in a package. Learners' browsers can read the file, so it must hold no other
 * secrets.
 */
export interface ScormIntegrationCredentials {
  /** signs in only the learners of this package */
  token: string;
  customer_id: string;
  /** tracks that learners must complete before the other system counts the course as completed */
  tracks: { trackId: number }[];
  /** addresses with a slash at their end */
  ORVANE_API_URL: string;
  ORVANE_WEBAPP_URL: string;
  /** false opens the platform in a frame of the other system */
  openNewWindow?: boolean;
}
