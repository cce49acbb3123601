/*
 * Shows how far the creation of an environment has come. The state comes from `useCreation`
 * through the parent; this component only turns it into a bar and a text, and hands `onGoOn` to
 * the message for a stopped creation.
 */
import { useTranslate } from '~/core/translation/translate';
import { ProgressBar } from '~/shell/ui/display/ProgressBar';
import { WaitingMessage } from '~/shell/ui/display/Spinner';
import { CreationStopped } from '../creation/CreationStopped';
import { tellStep } from '../creation/stageNames';
import type { useCreation } from '../creation/useCreation';

interface TrialCreationProps {
  creation: ReturnType<typeof useCreation>;
  onGoOn: () => void;
}

/** Shows the progress of the new environment, or the step at which its creation has stopped. */
export function TrialCreation({ creation, onGoOn }: TrialCreationProps) {
  const t = useTranslate();
  const { status, step, progress } = creation;
  const at = tellStep(t, step);
  // `progress` is a fraction, so 0.25 gives "25%". The `key` on the waiting message mounts it
  // afresh when the step's text changes.
  return (
    <div className="TrialStart__Creation">
      <ProgressBar percent={`${progress * 100}%`} />
      {status === 'stopped' ? (
        <CreationStopped step={at} onGoOn={onGoOn} />
      ) : (
        <>
          <p role="status">{at}</p>
          <WaitingMessage key={at} />
        </>
      )}
    </div>
  );
}
