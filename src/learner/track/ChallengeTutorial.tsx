/*
 * Shows the explanation of challenges in a dialog; its translation contains markup and is
 * therefore drawn as HTML, not as plain text.
 */
import { useTranslate } from '~/core/translation/translate';
import { Modal } from '~/shell/ui/dialogs/Modal';
import { HtmlContent } from '~/shell/ui/display/HtmlContent';

export function ChallengeTutorial({ onClose }: { onClose: () => void }) {
  const t = useTranslate();
  return (
    <Modal title={t('vyx.ui.challengetutorial')} small onClickOutside={onClose}>
      <HtmlContent html={t('vyx.activ.challenge.tutorialTwo')} />
    </Modal>
  );
}
