/*
 * Shows the terms with two ways out: accepting saves through `acceptTerm`, refusing signs the
 * person out. A click outside the dialog doesn't close it.
 */
import { useState } from 'react';
import { logout } from '~/core/session/logout';
import { useAppDispatch } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { Modal } from '~/shell/ui/dialogs/Modal';
import { HtmlContent } from '~/shell/ui/display/HtmlContent';
import { Label } from '~/shell/ui/display/Label';
import './AcceptanceTermModal.css';
import { acceptTerm } from './termAcceptance';

/** The company's terms. Learners must accept them or sign out. */
export function AcceptanceTermModal({ text }: { text: string }) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  // Disables the accept button while a save is running, so that a second click can't send another
  // one. It's reset only after a failure, since success removes the dialog.
  const [isSaving, setIsSaving] = useState(false);
  const [isAccepted, setIsAccepted] = useState(false);
  // Stands below the hooks, because React needs the same hooks on every render.
  if (isAccepted) return null;

  async function accept() {
    setIsSaving(true);
    // `acceptTerm` rejects after showing its notice. The second handler takes that rejection, so
    // `accept` itself doesn't reject.
    await dispatch(acceptTerm()).then(
      () => setIsAccepted(true),
      // The dialog stays open after a failure, so that people can try again.
      () => setIsSaving(false),
    );
  }
  return (
    // Companies' style sheets use these outer elements to find the dialog.
    <div className="EditorModal">
      <div className="AcceptanceTermModal Modal--fixed-height">
        <Modal title={t('vyx.admin.AcceptanceTerm.titleAcceptanceTerm')} medium disableClickOutside>
          <HtmlContent kind="terms" html={text} className="AcceptanceTermModal__text" />
          <div className="Modal__footer">
            <div className="Modal__buttons__footer">
              <Button look="outlined" size="small" clickHandler={() => dispatch(logout())}>
                <Label id="vyx.admin.AcceptanceTerm.notAccept" />
              </Button>
              <Button size="small" disabled={isSaving} clickHandler={accept}>
                <Label id="vyx.admin.AcceptanceTerm.accept" />
              </Button>
            </div>
          </div>
        </Modal>
      </div>
    </div>
  );
}
