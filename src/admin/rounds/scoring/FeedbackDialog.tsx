import { useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { Modal } from '~/shell/ui/Modal';
import { TextArea } from '~/shell/ui/TextArea';
import type { AnswerScoreRow } from './answers';

interface FeedbackDialogProps {
  answer: AnswerScoreRow;
  /** rejects after it has told why it could not */
  onSave: (feedback: string) => Promise<void>;
  onClose: () => void;
}

/** What the corrector says to somebody's answer. It stays open until that is stored. */
export function FeedbackDialog({ answer, onSave, onClose }: FeedbackDialogProps) {
  const t = useTranslate();
  const [feedback, setFeedback] = useState(answer.feedback ?? '');
  const [isSaving, setIsSaving] = useState(false);
  async function confirm() {
    if (isSaving) return;
    setIsSaving(true);
    try {
      if (feedback !== (answer.feedback ?? '')) await onSave(feedback);
      onClose();
    } catch {
      setIsSaving(false);
    }
  }
  return (
    <Modal
      small
      title={`${t('vyx.admin.RoundFormAssignScore.Feedback')} - ${answer.name}`}
      onClickOutside={onClose}
      onConfirm={confirm}
    >
      {answer.dissertativeAnswer && (
        <p className="RoundFormAssignScore__answer">{answer.dissertativeAnswer}</p>
      )}
      <TextArea
        id="RoundFormAssignScore__textArea"
        label={t('vyx.admin.RoundFormAssignScore.FeedbackContent')}
        rows={4}
        value={feedback}
        onChange={({ target }) => setFeedback(target.value)}
      />
    </Modal>
  );
}
