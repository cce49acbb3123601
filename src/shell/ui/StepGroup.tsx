import './StepGroup.css';
import { StepItem } from './StepItem';

interface StepGroupProps {
  steps: string[];
  activeStep?: string;
  /** each as wide as its text */
  fitWidth?: boolean;
  stepWidth?: number | string;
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
