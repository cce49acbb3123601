import './StepGroup.css';
import { StepItem, type StepItemProps } from './StepItem';

interface StepGroupProps extends Pick<StepItemProps, 'activeClass' | 'fitWidth' | 'stepWidth'> {
  steps: string[];
  activeStep?: string;
  onStepClick?: (step: string) => void;
}

/** The steps of a wizard in a row. */
export const StepGroup = ({ steps, activeStep, onStepClick, ...look }: StepGroupProps) => (
  <div className="StepGroup">
    {steps.map((step, place) => (
      <StepItem
        // biome-ignore lint/suspicious/noArrayIndexKey: their texts may still be on the way
        key={place}
        text={step}
        active={step === activeStep}
        onClick={onStepClick}
        {...look}
      />
    ))}
  </div>
);
