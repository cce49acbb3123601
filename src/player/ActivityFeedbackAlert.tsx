import { Alert } from '~/shell/ui/Alert';
import { Icon } from '~/shell/ui/Icon';
import './ActivityFeedbackAlert.css';
import type { Feedback } from './useAnswers';

interface ActivityFeedbackAlertProps {
  feedback: Feedback;
  onDismiss: () => void;
}

/** What the module says to the answer just given. */
export function ActivityFeedbackAlert({ feedback, onDismiss }: ActivityFeedbackAlertProps) {
  const { message, isCorrect } = feedback;
  return (
    <Alert customClassName="Activity__Alert__dialog" onDismiss={onDismiss}>
      <div className="Alert__dialog__mainContent">
        <div className={isCorrect ? 'Alert__dialog__correct' : 'Alert__dialog__incorrect'}>
          <Icon name={isCorrect ? 'check-circle' : 'times-circle'} />
        </div>
        <div className="Alert__dialog__textFeedback">{message}</div>
      </div>
    </Alert>
  );
}
