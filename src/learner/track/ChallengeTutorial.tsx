import { useTranslate } from '~/core/translation/translate';
import { HtmlContent } from '~/shell/ui/HtmlContent';
import { Modal } from '~/shell/ui/Modal';

export function ChallengeTutorial({ onClose }: { onClose: () => void }) {
  const t = useTranslate();
  return (
    <Modal title={t('vyx.ui.challengetutorial')} small onClickOutside={onClose}>
      <HtmlContent html={t('vyx.activ.challenge.tutorialTwo')} />
    </Modal>
  );
}
