/*
 * Shows a form for the fields in asks, checks what was typed and saves it to the learner's record
 * through savePartnerData. Typed values live in local state, while the stored user decides which
 * fields are locked and which checks are skipped. Errors travel as translation keys in the message
 * of a thrown Error, and are translated when the alert is drawn. onSaved runs after a successful
 * save, and the caller then moves to its next step.
 */
import { pick } from 'es-toolkit';
import { useState } from 'react';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { isValidCpf } from '~/core/texts/cpf';
import { isEmailAddress } from '~/core/texts/emailAddress';
import { useTranslate } from '~/core/translation/translate';
import { selectUser } from '~/core/user/user';
import { useSubmit } from '~/shell/ui/behaviour/useSubmit';
import { Button } from '~/shell/ui/buttons/Button';
import { SubmitButton } from '~/shell/ui/buttons/SubmitButton';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { InputMask } from '~/shell/ui/inputs/InputMask';
import { InputText } from '~/shell/ui/inputs/InputText';
import { CPF_MASK } from '~/shell/ui/inputs/masks';
import { type PartnerData, savePartnerData } from './partners';

interface PartnerProfileProps {
  /** Class prefix of the form. */
  block: string;
  /** Text that explains why the data is needed. */
  text: string;
  /** Fields that the partner needs. */
  asks: (keyof PartnerData)[];
  onSaved: () => void;
  onCancel: () => void;
}

/** Asks for data that a partner needs. Fields with stored values can't be changed. */
export function PartnerProfile({ block, text, asks, onSaved, onCancel }: PartnerProfileProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const user = useAppSelector((state) => selectUser(state));
  // Stored values are copied at the first render and not followed later, so the user must be
  // loaded before this form is mounted.
  const [email, setEmail] = useState(user.email ?? '');
  const [document, setDocument] = useState(user.document ?? '');

  /** Translation key of an error message; undefined if the entered data is valid. */
  function complaint() {
    // The document is required whatever asks contains, whereas an e-mail address is required only
    // if asked for.
    if (!document || (asks.includes('email') && !email)) return 'vyx.store.partner.fillall';
    // Stored values skip the format checks, because their fields are disabled and the learner
    // couldn't correct them. With a stored CPF and “ana” typed as a new e-mail address, the check
    // passes here and the next line reports the address.
    if (!user.document && !isValidCpf(document)) return 'vyx.admin.AutoRegister.WrongCpf';
    if (asks.includes('email') && !user.email && !isEmailAddress(email)) return 'vyx.profile.wrongemail';
  }

  const { isBusy, error, submit } = useSubmit(async () => {
    const found = complaint();
    if (found) throw new Error(found);
    // pick keeps fields that weren't asked for out of the save: with asks of document alone, the
    // store's possibly outdated e-mail address isn't passed on. A failure is wrapped so that its
    // message is a translation key, with the original as its cause.
    await dispatch(savePartnerData(pick({ email, document }, asks))).catch((reason: unknown) => {
      throw new Error('vyx.profile.notsaved', { cause: reason });
    });
    // Not reached if a check or the save fails, so the form stays open with the typed values.
    onSaved();
  });

  // Shared by the locked and the editable variant below, so that both have the same id, class and
  // label.
  const documentField = {
    id: 'partner-document',
    className: 'document-cpf',
    required: true,
    label: t('vyx.ItemStoreConquistePontosModalStep1.YourCPF'),
  };
  return (
    <form className={`PartnerStep ${block}`} onSubmit={submit} noValidate>
      <p>{text}</p>
      {asks.includes('email') && (
        <InputText
          id="partner-email"
          type="email"
          autoComplete="email"
          required
          disabled={Boolean(user.email)}
          label={t('vyx.ItemStoreConquistePontosModalStep1.YourEmail')}
          value={email}
          onChange={({ target }) => setEmail(target.value)}
        />
      )}
      {user.document ? (
        <InputText {...documentField} disabled value={user.document} />
      ) : (
        <InputMask
          {...documentField}
          mask={CPF_MASK}
          isNumeric
          value={document}
          onChange={({ target }) => setDocument(target.value)}
        />
      )}
      {error && <MessageAlert type="danger">{t(error)}</MessageAlert>}
      <div className="PartnerStep__buttons">
        <Button look="outlined" clickHandler={onCancel}>
          {t('vyx.ItemStoreConquistePontosModalStep1.Cancel')}
        </Button>
        <SubmitButton isBusy={isBusy}>{t('vyx.ItemStoreConquistePontosModalStep1.Confirm')}</SubmitButton>
      </div>
    </form>
  );
}
