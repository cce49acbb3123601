/*
 * Renders one tour step from its props alone, with no state of its own. StageTour builds an
 * element of it for each step and passes in translated text, and `isSuccess` switches the closing
 * words to a separate look without a counter.
 */
import { Icon } from '~/shell/ui/display/Icon';
import './OnboardingContent.css';

interface OnboardingContentProps {
  title: string;
  /** paragraphs of the step's text */
  texts: string[];
  step: number;
  /**
   * StageTour leaves closing steps out of this count, so with six ordinary steps the closing one
   * arrives as step 7 of 6. The bar's fixed 100% keeps that from becoming about 117%.
   */
  totalSteps: number;
  isSuccess?: boolean;
}

/** The text of a step in the administrators' tour, with the progress in its stage. */
export function OnboardingContent({ title, texts, step, totalSteps, isSuccess }: OnboardingContentProps) {
  const kind = isSuccess ? '--success' : '';
  return (
    <div className={`OnboardingContent__Container${kind}`}>
      {isSuccess && <Icon name="check-circle" className="OnboardingContent__Check--success" />}
      <div className={`OnboardingContent__TitleGroup${kind}`}>
        <h2 className={`OnboardingContent__Title${kind}`}>{title}</h2>
        {!isSuccess && totalSteps > 1 && (
          <p className="OnboardingContent__Steps">
            {step} / {totalSteps}
          </p>
        )}
      </div>
      <p className={`OnboardingContent__Content${kind}`}>
        {texts.map((text) => (
          <span key={text}>{text}</span>
        ))}
      </p>
      <div
        className={`OnboardingContent__Progress${kind}`}
        style={{ width: isSuccess ? '100%' : `${(step / totalSteps) * 100}%` }}
      />
    </div>
  );
}
