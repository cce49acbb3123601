/*
 * Draws the Cancel and Confirm buttons of a dialog and passes their clicks to the callbacks in the
 * props. Both buttons follow `ui.isSubmitting` in the store, which is only read here, so the code
 * that does the saving has to set and clear it.
 */
import { useAppSelector } from '~/core/store/store';
import { Button } from '../buttons/Button';
import { Label } from '../display/Label';

interface ConfirmFooterProps {
  /**
   * Without it, Cancel is still drawn, but a click on it does nothing.
   */
  onCancel?: () => void;
  onConfirm: () => void;
  /**
   * Locks Confirm alone when false, so people can still cancel. Left out, it counts as true.
   */
  canConfirm?: boolean;
  isButtonRectangle?: boolean;
}

export function ModalConfirmFooter(props: ConfirmFooterProps) {
  const { onCancel, onConfirm, canConfirm = true, isButtonRectangle } = props;
  // While saving, both buttons are disabled: a second click would save twice, and people who leave would miss
  // the result.
  const isSubmitting = useAppSelector((state) => state.ui.isSubmitting);

  return (
    <div className="Modal__footer">
      <div className="Modal__buttons__footer">
        <Button
          customClass="Modal__butons__footer--cancelButton"
          testId="Modal__BtnCancel"
          size="small"
          look="outlined"
          isRectangle={isButtonRectangle}
          disabled={isSubmitting}
          clickHandler={() => onCancel?.()}
        >
          <Label id="vyx.admin.Modal.BtnCancel" />
        </Button>
        <Button
          id="step_confirm"
          customClass="Modal__butons__footer--confirmButton"
          testId="Modal__BtnConfirm"
          size="small"
          isRectangle={isButtonRectangle}
          disabled={!canConfirm || isSubmitting}
          clickHandler={onConfirm}
        >
          <Label id="vyx.admin.Modal.BtnConfirm" />
        </Button>
      </div>
    </div>
  );
}
