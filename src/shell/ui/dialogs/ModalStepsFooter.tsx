import { useAppSelector } from '~/core/store/store';
import { Button } from '../buttons/Button';
import { Label } from '../display/Label';

export interface StepsFooterProps {
  /** `toPrev` and `toNext` together add a footer with Previous and Next */
  toPrev: () => void;
  toNext: () => void;
  /** replaces Next by Conclude, which calls `onConfirmInLastStep` */
  isLastPage?: boolean;
  onConfirmInLastStep?: () => void;
  isDisableButtonPrev?: boolean;
  isDisableButtonNext?: boolean;
  isButtonRectangle?: boolean;
  /** false hides Next */
  visible?: boolean;
}

export function ModalStepsFooter(props: StepsFooterProps) {
  const { toPrev, toNext, isLastPage, onConfirmInLastStep, isButtonRectangle } = props;
  const isSubmitting = useAppSelector((state) => state.ui.isSubmitting);
  return (
    <div className="Modal__footer">
      <div
        className="Modal__buttons__footer"
        // Ignores the second click of a double click, which would skip a step, or conclude the last one
        // before people have read it.
        onClickCapture={(event) => event.detail > 1 && event.stopPropagation()}
      >
        <Button
          size="small"
          look="outlined"
          isRectangle={isButtonRectangle}
          disabled={isSubmitting || props.isDisableButtonPrev}
          clickHandler={toPrev}
        >
          <Label id="vyx.admin.Modal.Previous" />
        </Button>
        <Button
          id="step_confirm"
          size="small"
          isRectangle={isButtonRectangle}
          disabled={isSubmitting || props.isDisableButtonNext}
          visible={props.visible}
          clickHandler={() => (isLastPage ? onConfirmInLastStep?.() : toNext())}
        >
          <Label id={isLastPage ? 'vyx.admin.Modal.Conclude' : 'vyx.admin.Modal.Next'} />
        </Button>
      </div>
    </div>
  );
}
