/*
 * Turns a registration key and a few choices into the text of a sign-up form that people copy into
 * their own website. The text is computed anew at each render from the key in the address, the two
 * target addresses and the anonymous option, so it is never stored or edited itself. Only the last
 * copied text is remembered, to tell whether work would be lost on leaving. If the key is not
 * among the loaded ones, a message replaces the form.
 */
import { useRef, useState } from 'react';
import { useLocation } from 'react-router';
import { getQuerystringByKey, webAddress } from '~/core/addresses/addresses';
import { addNotificationSuccess, addNotificationWarning } from '~/core/notifications/notices';
import { selectResults } from '~/core/store/entities';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { Modal } from '~/shell/ui/dialogs/Modal';
import { FriendlyWarningMessage } from '~/shell/ui/display/FriendlyWarningMessage';
import { Checkbox } from '~/shell/ui/inputs/Checkbox';
import { InputText } from '~/shell/ui/inputs/InputText';
import { TextArea } from '~/shell/ui/inputs/TextArea';
import { NOT_FOUND } from '../kit/changeStored';
import { useOpenWork } from '../kit/host/useOpenWork';
import './RegisterKeyForm.css';
import { signUpForm } from './signUpForm';

/** Only web addresses are allowed. */
const isWrong = (typed: string) => typed.trim() !== '' && !webAddress(typed.trim());

interface AddressInputProps {
  id: string;
  label: string;
  value: string;
  onChange: (value: string) => void;
}

/** A field for an address. Errors show only after people have left the field. */
function AddressInput({ value, onChange, ...input }: AddressInputProps) {
  const t = useTranslate();
  // Stays set after the first blur, so from then on the error follows each keystroke.
  const [isLeft, setIsLeft] = useState(false);
  return (
    <InputText
      {...input}
      type="url"
      placeholder="https://"
      value={value}
      onChange={({ target }) => onChange(target.value)}
      onBlur={() => setIsLeft(true)}
      meta={{ touched: isLeft, error: isWrong(value) && t('vyx.admin.registerKey.WrongAddress') }}
    />
  );
}

/** Writes the HTML of a sign-up form for other websites, with the key that the address names. */
export function RegisterKeyForm({ onClickOutside }: { onClickOutside: () => void }) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const key = getQuerystringByKey(useLocation(), 'id') ?? '';
  // Reads the store's list, so a key that disappears from it while the form is open also leads to
  // the message below.
  const isThere = useAppSelector((state) =>
    selectResults(state, 'registerKeys').some(({ register_key_id }) => register_key_id === key),
  );
  const [success, setSuccess] = useState('');
  const [failure, setFailure] = useState('');
  const [isAnonymous, setIsAnonymous] = useState(false);
  // The text of the last successful copy, compared with the current one to find uncopied work.
  const [copied, setCopied] = useState('');
  const bodyRef = useRef<HTMLDivElement>(null);

  // An address that is not valid is left out of the text as if the field were empty; copying is
  // blocked meanwhile.
  const text = signUpForm({
    key,
    isAnonymous,
    success: webAddress(success.trim()) ?? '',
    failure: webAddress(failure.trim()) ?? '',
  });
  // Open work needs at least one typed address and a text that differs from the last copy. Ticking
  // only the anonymous option doesn't count, but changing it after a copy does if an address is
  // filled in.
  useOpenWork({ hasChanges: () => Boolean(success || failure) && text !== copied });

  async function copy() {
    // Selects the text, so that people can copy it themselves if the browser refuses the clipboard.
    bodyRef.current?.querySelector('textarea')?.select();
    try {
      // Fails if the browser denies permission, and also where it offers no clipboard, as on pages
      // without a secure connection. Both cases end in the warning.
      await navigator.clipboard.writeText(text);
      // Remembers the text of the render in which the button was pressed. Anything typed while the
      // clipboard was still busy therefore counts as uncopied.
      setCopied(text);
      dispatch(addNotificationSuccess(t('vyx.admin.registerKey.Copied')));
    } catch {
      dispatch(addNotificationWarning(t('vyx.admin.registerKey.CopyYourself')));
    }
  }
  // Shared by both results below, so the message has the same title and way to close as the form.
  // All hooks stand above the early return, since React needs the same ones at every render.
  const dialog = { title: t('vyx.admin.registerKey.form'), medium: true, hasAddress: true, onClickOutside };
  // Another administrator may have deleted the key.
  if (!isThere) {
    return (
      <Modal {...dialog}>
        <FriendlyWarningMessage title={t(NOT_FOUND)} />
      </Modal>
    );
  }
  return (
    <Modal {...dialog}>
      <div className="RegisterKeyForm" ref={bodyRef}>
        <div className="RegisterKeyForm__body">
          <div className="RegisterKeyForm__inputs">
            <AddressInput
              id="success"
              label={t('vyx.admin.registerKey.urlSuccess')}
              value={success}
              onChange={setSuccess}
            />
            <AddressInput
              id="failed"
              label={t('vyx.admin.registerKey.urlFailed')}
              value={failure}
              onChange={setFailure}
            />
            <Checkbox
              id="userType"
              label={t('vyx.admin.registerKey.anonRegister')}
              checked={isAnonymous}
              onChange={({ target }) => setIsAnonymous(target.checked)}
            />
          </div>
          <Button
            customClass="RegisterKeyForm__copyButton"
            size="small"
            icon="copy"
            disabled={isWrong(success) || isWrong(failure)}
            clickHandler={copy}
          >
            {t('vyx.admin.registerKey.copyText')}
          </Button>
          <TextArea
            id="textForm"
            customClass="RegisterKeyForm__textArea"
            ariaLabel={t('vyx.admin.registerKey.form')}
            rows={6}
            maxLength={99999}
            readOnly
            value={text}
          />
        </div>
      </div>
    </Modal>
  );
}
