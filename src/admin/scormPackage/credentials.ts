/** What a package is about, and all that it knows: each learner's browser can read it. */
export interface ScormIntegrationCredentials {
  /** signs in the learners of this package alone */
  token: string;
  customer_id: string;
  /** with all of them done, the course is completed in the other system */
  tracks: { trackId: number }[];
  /** both end with a slash */
  ORVANE_API_URL: string;
  ORVANE_WEBAPP_URL: string;
  /** or in the frame of the other system */
  openNewWindow?: boolean;
}
