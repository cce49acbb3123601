/*
 * Provides the dialogs that ask before a post or a file is deleted. Both leave the work to
 * `useConfirm`, which sends the change through the `ChangeBoard` context, closes the dialog on
 * success and looks after the focus. They differ in texts and looks; what is deleted depends on
 * the `change` that the caller passes.
 */
import { use, useState } from 'react';
import { flushSync } from 'react-dom';
import { useIsOpen } from '~/core/requests/useIsOpen';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { Modal } from '~/shell/ui/dialogs/Modal';
import './ChangeDialogs.css';
import { type Change, ChangeBoard } from './useBoardList';

interface ChangeDialogProps {
  /**
   * A function, so that the change is created on confirming and not when the dialog opens. Another
   * try creates a new one.
   */
  change: () => Change;
  onClose: () => void;
}

/** Sends the confirmed change. If that fails, the dialog stays open for another try. */
function useConfirm({ change, onClose }: ChangeDialogProps) {
  const changeBoard = use(ChangeBoard);
  const [isBusy, setIsBusy] = useState(false);
  const isOpen = useIsOpen();
  async function confirm() {
    setIsBusy(true);
    const isDone = await changeBoard(change());
    setIsBusy(false);
    // The dialog can be cancelled while the request runs, because just the confirm button is
    // disabled. The ref gives the state after the wait; if the dialog has gone by then, neither
    // `onClose` nor the focus is touched.
    if (!isDone || !isOpen.current) return;
    // React would otherwise apply the closing later, and the check below would still find the
    // focus on a button in the dialog.
    flushSync(onClose);
    // The focus is lost if the focused button was deleted together with its post.
    if (document.activeElement === document.body)
      document.getElementById('main')?.focus({ preventScroll: true });
  }
  return { confirm, isBusy };
}

/**
 * The question is both the visible text and the accessible label, as this dialog has no title.
 */
export function DeleteDialog({ text, ...props }: ChangeDialogProps & { text: string }) {
  const t = useTranslate();
  const { confirm, isBusy } = useConfirm(props);
  return (
    <Modal small label={text} onClickOutside={props.onClose}>
      <p className="DeleteQuestionText">{text}</p>
      <div className="ButtonsModalSection">
        <Button
          customClass="ButtonsModalSection__Cancel"
          size="small"
          look="plain"
          clickHandler={props.onClose}
        >
          {t('vyx.admin.TreeviewHeaderAttributes.Cancel')}
        </Button>
        <Button
          customClass="ButtonsModalSection__Confirm"
          size="small"
          look="plain"
          disabled={isBusy}
          clickHandler={confirm}
        >
          {t('vyx.admin.TreeviewHeaderAttributes.Confirm')}
        </Button>
      </div>
    </Modal>
  );
}

const REMOVE = 'DirectChannelQuestionBodyDeleteFilesModal_DeleteFile';

/**
 * The name is for display; the caller has already bound the file's index into `change`.
 */
export function RemoveFileDialog({ name, ...props }: ChangeDialogProps & { name: string }) {
  const t = useTranslate();
  const { confirm, isBusy } = useConfirm(props);
  return (
    <Modal small title={t('vyx.admin.DirectChannel.RemoveFile')} onClickOutside={props.onClose}>
      <p className={`${REMOVE}Warning_FileName`}>
        {`${t('vyx.admin.DirectChannel.DeleteFileWarning')}: ${name}?`}
      </p>
      <div className={`ButtonsModalSection ${REMOVE}_buttons`}>
        <Button
          customClass={`${REMOVE}_deleteButton`}
          size="small"
          look="outlined"
          clickHandler={props.onClose}
        >
          {t('vyx.all.cancel')}
        </Button>
        <Button size="small" disabled={isBusy} clickHandler={confirm}>
          {t('vyx.all.confirm')}
        </Button>
      </div>
    </Modal>
  );
}
