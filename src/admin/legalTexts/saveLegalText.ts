import { type SaveNotices, save } from '~/core/requests/saves';

/**
 * The service's paths and field names for a legal text, such as the privacy policy. Each company has one text
 * of each kind.
 */
interface LegalText {
  /** the service's path for loading the text and, followed by a slash, for creating it */
  path: string;
  /** path for changing the text, followed by its id */
  changes: string;
  /** field that holds the text's id in the stored record */
  id: string;
  /** field that holds the text's id in requests */
  sentId: string;
}

export const ACCEPTANCE_TERM: LegalText = {
  path: 'AcceptanceTerms',
  changes: 'acceptanceTerms',
  id: 'acceptance_term_id',
  sentId: 'acceptanceTermId',
};

export const PRIVACY_POLICY: LegalText = {
  path: 'privacyPolicy',
  changes: 'privacyPolicy',
  id: 'privacy_policy_id',
  sentId: 'privacyPolicyId',
};

/** Creates the text, or changes the stored one. */
export function saveLegalText(
  { path, changes, id: idField, sentId }: LegalText,
  text: object & { customerId: string },
  notices: SaveNotices,
) {
  const id = (text as Record<string, unknown>)[idField];
  const data = { ...text, [sentId]: id ?? '', isPostMethod: !id };
  const company = `/${text.customerId}`;
  return id
    ? save({ url: `${company}/${changes}/${id}`, method: 'put', data }, notices)
    : save({ url: `${company}/${path}/`, method: 'post', data }, notices);
}
