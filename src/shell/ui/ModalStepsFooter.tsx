/*
 * Draws the two buttons that lead through the steps of a modal. The caller owns the current step
 * and gets the clicks through callbacks; the store adds a flag that can disable both buttons.
 */
import { useAppSelector } from '~/core/store/store';
import { Button } from './Button';
import { Label } from './Label';

export interface StepsFooterProps {
  /** with both there is a footer with Previous and Next */
  toPrev: () => void;
  /**
   * Not called on the last page, where the same button concludes.
   */
  toNext: () => void;
  /** turns Next into Conclude, which calls `onConfirmInLastStep` */
  isLastPage?: boolean;
  /**
   * Without it a click on Conclude does nothing.
   */
  onConfirmInLastStep?: () => void;
  isDisableButtonPrev?: boolean;
  isDisableButtonNext?: boolean;
  isButtonRectangle?: boolean;
  /** false hides Next */
  visible?: boolean;
}

export function ModalStepsFooter(props: StepsFooterProps) {
  const { toPrev, toNext, isLastPage, onConfirmInLastStep, isButtonRectangle } = props;
  // Disables both buttons whatever the caller's own flags say; those flags can add a lock to one
  // button, not lift this one.
  const isDisableButtonModal = useAppSelector((state) => state.ui.isDisableButtonModal);
  return (
    <div className="Modal__footer">
      <div className="Modal__buttons__footer">
        <Button
          size="2"
          type="2"
          isRectangle={isButtonRectangle}
          disabled={isDisableButtonModal || props.isDisableButtonPrev}
          clickHandler={toPrev}
        >
          <Label id="vyx.admin.Modal.Previous" />
        </Button>
        <Button
          id="step_confirm"
          size="2"
          isRectangle={isButtonRectangle}
          disabled={isDisableButtonModal || props.isDisableButtonNext}
          visible={props.visible}
          clickHandler={() => (isLastPage ? onConfirmInLastStep?.() : toNext())}
        >
          <Label id={isLastPage ? 'vyx.admin.Modal.Conclude' : 'vyx.admin.Modal.Next'} />
        </Button>
      </div>
    </div>
  );
}
