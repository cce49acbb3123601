/**
 * The six tokens that the course provider gives a company, with their names in the form and at the service.
 */
export const TOKENS = [
  { name: 'tokenSSO', wire: 'token_sso' },
  { name: 'tokenCatalog', wire: 'token_api_course_catalog' },
  { name: 'tokenDetailCourse', wire: 'token_api_course_details' },
  { name: 'tokenLicense', wire: 'token_api_license' },
  { name: 'tokenConclusion', wire: 'completion_api_token' },
  { name: 'tokenProgress', wire: 'token_api_progress' },
] as const;

export type TokenName = (typeof TOKENS)[number]['name'];
export type TokenWire = (typeof TOKENS)[number]['wire'];
