import { type SaveNotices, save } from '~/core/http/saves';

/** How the service names a text that a company has only one of. */
interface LegalText {
  /** address of the stored text, and of a new one with a slash at the end */
  path: string;
  /** address of a change, below which the text's id stands */
  changes: string;
  /** field with the id in a stored text */
  id: string;
  /** field in which the service wants the id back */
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

/** Stores the first text, or changes the stored one. */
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
