/*
 * Draws one numbered row of the invitation list in one of two forms. Until the invitation is sent,
 * the row has inputs for name and email; afterwards it is plain text with the temporary password.
 * The row keeps no state: each keystroke goes to `onChange` as a partial invitation, and the
 * parent returns the merged row through `invitation`.
 */
import { useTranslate } from '~/core/translation/translate';
import { Icon } from '~/shell/ui/display/Icon';
import { NamedPart } from '~/shell/ui/display/PartName';
import { InputText } from '~/shell/ui/inputs/InputText';
import type { Invitation } from './invitations';

interface InvitationRowProps {
  /** number of the row, from 1 */
  place: number;
  /**
   * `isSent` chooses between the two forms of the row, and `problem` names the one field that its
   * text belongs to.
   */
  invitation: Invitation;
  isReadOnly: boolean;
  onChange: (part: Partial<Invitation>) => void;
}

/** Fields for a person to invite. After the invitation, the row shows the password to pass on. */
export function InvitationRow({ place, invitation, isReadOnly, onChange }: InvitationRowProps) {
  const t = useTranslate();
  const { name, email, password, isSent, problem } = invitation;
  // A row holds one problem at a time, so at most one input gets an error. With a problem in
  // "email", `metaOf('name')` is undefined.
  const metaOf = (field: 'name' | 'email') =>
    problem?.field === field ? { touched: true, error: problem.text } : undefined;
  // A sent row has no inputs, so its name and address can't change any more. `tabIndex={-1}` lets
  // scripts focus the row without adding a tab stop, and `data-place` is the attribute by which
  // `Invitations` finds it.
  if (isSent) {
    return (
      <li className="TrialInviteUsers__row TrialInviteUsers__row--sent" tabIndex={-1} data-place={place}>
        <span className="TrialInviteUsers__place">{place}.</span>
        <p>
          <Icon name="check-circle" label={t('vyx.admin.TrialInviteUsers.Sent')} /> <strong>{name}</strong>
          <br />
          {email}
        </p>
        <p>
          {t('vyx.admin.TrialInviteUsers.TemporaryPassword')}
          <br />
          <code>{password}</code>
        </p>
      </li>
    );
  }
  // The place makes the ids unique within the list: row 2 has `userName-2` and `email-2`.
  return (
    <li className="TrialInviteUsers__row">
      <span className="TrialInviteUsers__place">{place}.</span>
      <NamedPart name={place}>
        <InputText
          id={`userName-${place}`}
          autoComplete="off"
          size="medium"
          label={t('vyx.admin.TrialInviteUsers.FirstAndLastName')}
          placeholder={t('vyx.admin.TrialInviteUsers.FirstAndLastName')}
          value={name}
          readOnly={isReadOnly}
          meta={metaOf('name')}
          onChange={({ target }) => onChange({ name: target.value })}
        />
        <InputText
          id={`email-${place}`}
          type="email"
          autoComplete="off"
          size="medium"
          label={t('vyx.admin.UserList.Email')}
          placeholder="name@company.com"
          value={email}
          readOnly={isReadOnly}
          meta={metaOf('email')}
          onChange={({ target }) => onChange({ email: target.value })}
        />
      </NamedPart>
    </li>
  );
}
