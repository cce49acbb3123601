/*
 * Shows a company's privacy notice with two buttons: one opens the full policy in a dialog, the
 * other stores the acceptance and removes the notice. Two local flags control what is visible, and
 * closing the dialog doesn't count as acceptance.
 */
import { useState } from 'react';
import { storePrivacyPolicyAcceptance } from '~/core/privacyPolicy/acceptance';
import type { PrivacyPolicy } from '~/core/privacyPolicy/privacyPolicy';
import { getLoginText } from '~/core/translation/loginText';
import { Button } from '~/shell/ui/buttons/Button';
import { Modal } from '~/shell/ui/dialogs/Modal';
import { HtmlContent } from '~/shell/ui/display/HtmlContent';
import './PrivacyPolicyModal.css';

interface PrivacyPolicyModalProps {
  /**
   * Each field may be missing; the code below then falls back to an empty string.
   */
  policy: Partial<PrivacyPolicy>;
  customerId: string;
}

/** The company's privacy notice at the bottom of the sign-in page, shown until people accept it. */
export function PrivacyPolicyModal({ policy, customerId }: PrivacyPolicyModalProps) {
  // Starts as false on each mount, and stored acceptances aren't read here. The parent therefore
  // has to decide whether to render the notice.
  const [isAccepted, setIsAccepted] = useState(false);
  const [isTextOpen, setIsTextOpen] = useState(false);
  // Must stay below both `useState` calls, because React needs the same hooks in each render. It
  // also removes the policy's dialog if that is open.
  if (isAccepted) return null;

  const title = getLoginText(customerId, 'Politica-de-privacidade');
  function accept() {
    // The acceptance is stored under the policy's id before the notice disappears.
    storePrivacyPolicyAcceptance(policy.privacy_policy_id ?? '');
    setIsAccepted(true);
  }

  return (
    <>
      <aside className="PrivacyPolicyModal" aria-label={title}>
        <div className="Modal__dialog Modal--bottom">
          <div className="Modal__body">
            <HtmlContent kind="privacyNotice" html={policy.banner_text ?? ''} />
          </div>
          <div className="Modal__footer">
            <Button look="outlined" size="small" clickHandler={() => setIsTextOpen(true)}>
              {getLoginText(customerId, 'Visualizar-politica')}
            </Button>
            <Button size="small" clickHandler={accept}>
              {getLoginText(customerId, 'Entendi')}
            </Button>
          </div>
        </div>
      </aside>
      {isTextOpen && (
        <div className="PrivacyPolicyModal">
          <Modal fullscreen label={title} onClickOutside={() => setIsTextOpen(false)}>
            <HtmlContent
              kind="privacyNotice"
              className="PrivacyPolicyModal__text"
              html={policy.policy_text ?? ''}
            />
            <div className="PrivacyPolicyModal__close">
              <Button clickHandler={() => setIsTextOpen(false)}>{getLoginText(customerId, 'Fechar')}</Button>
            </div>
          </Modal>
        </div>
      )}
    </>
  );
}
