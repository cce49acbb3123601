/*
 * Shows a small yes-or-no dialog and reports the answer through two callbacks. It neither replaces
 * the map nor closes itself, so both are up to the component that renders it.
 */
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { Modal } from '~/shell/ui/dialogs/Modal';
import { Icon } from '~/shell/ui/display/Icon';
import type { Replacement } from './design';

/**
 * `title` and `question` are translation keys, not finished texts.
 */
interface ReplaceQuestionProps extends Pick<Replacement, 'title' | 'question'> {
  onYes: () => void;
  /**
   * Also called on a click outside the dialog, so dismissing it counts as a refusal.
   */
  onNo: () => void;
}

/** Asks before another map replaces the open one. */
export function ReplaceQuestion({ title, question, onYes, onNo }: ReplaceQuestionProps) {
  const t = useTranslate();
  return (
    <Modal small customClass="Modal_Undo_Edit" title={t(title)} onClickOutside={onNo}>
      <p className="Modal_Undo_Edit__question">
        <Icon name="exclamation-triangle" />
        {t(question)}
      </p>
      <div className="Modal_Undo_Edit__answers">
        <Button size="small" look="outlined" clickHandler={onNo}>
          {t('vyx.admin.TrackEditorPreview.No')}
        </Button>
        <Button size="small" clickHandler={onYes}>
          {t('vyx.admin.TrackEditorPreview.Yes')}
        </Button>
      </div>
    </Modal>
  );
}
