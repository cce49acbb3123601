import type { OpenWork } from '~/shell/leaving/heldWork';
import { useLeaveQuestion } from '~/shell/leaving/useLeaveQuestion';
import { Modal, type ModalProps } from '~/shell/ui/dialogs/Modal';
import { findWrongEntry } from '~/shell/ui/inputs/findWrongEntry';
import { useOpenWork } from './useOpenWork';

interface WorkDialogProps extends Omit<ModalProps, 'onClickOutside'>, Pick<OpenWork, 'saving'> {
  /** true while something typed or ticked is not saved */
  hasChanges: boolean;
  onClose: () => void;
}

/**
 * A dialog inside an administration screen. Leaving the dialog or the screen asks first while work would be
 * lost.
 */
export function WorkDialog({ hasChanges, saving, onClose, onConfirm, ...modal }: WorkDialogProps) {
  const work: OpenWork = { hasChanges: () => hasChanges, saving };
  useOpenWork(work);
  const { ask } = useLeaveQuestion(work);

  function confirm(dialog: HTMLElement | null) {
    const wrong = findWrongEntry(dialog);
    if (wrong) wrong.focus();
    else onConfirm?.(dialog);
  }
  return (
    <Modal
      {...modal}
      onClickOutside={() => (hasChanges ? ask(onClose) : onClose())}
      onConfirm={onConfirm && confirm}
    />
  );
}
