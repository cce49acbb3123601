/*
 * Lets an administrator read a written answer and edit its feedback in a dialog. The text lives in
 * local state until it is confirmed; `onSave` then stores it, and its promise decides whether the
 * dialog closes.
 */
import { useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { TextArea } from '~/shell/ui/inputs/TextArea';
import { useSaving } from '../../kit/host/useSaving';
import { WorkDialog } from '../../kit/host/WorkDialog';
import type { AnswerScoreRow } from './answers';

interface FeedbackDialogProps {
  answer: AnswerScoreRow;
  /** shows its own error message before it rejects */
  onSave: (feedback: string) => Promise<void>;
  onClose: () => void;
}

/** Edits the feedback on an answer. The dialog stays open until the feedback is stored. */
export function FeedbackDialog({ answer, onSave, onClose }: FeedbackDialogProps) {
  const t = useTranslate();
  // Null and undefined become an empty string, so opening an answer without feedback doesn't count
  // as a change.
  const stored = answer.feedback ?? '';
  const [feedback, setFeedback] = useState(stored);
  const { isSaving, saving, wait } = useSaving();
  // Unchanged text closes the dialog without a request, and a second confirmation during a save is
  // ignored. A rejected `onSave` skips `onClose`, so the typed text remains for another try.
  function confirm() {
    if (feedback === stored) onClose();
    else if (!isSaving) wait(onSave(feedback).then(onClose));
  }
  return (
    <WorkDialog
      small
      title={`${t('vyx.admin.RoundFormAssignScore.Feedback')} - ${answer.name}`}
      hasChanges={feedback !== stored}
      saving={saving}
      onClose={onClose}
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
    </WorkDialog>
  );
}
