/*
 * Shows the learner how an answer was marked, as an alert with an icon and the feedback message.
 * The mark in `feedback.isCorrect` picks a look, icon and label from a table, and a mark outside
 * the table is shown as wrong.
 */
import { useTranslate } from '~/core/translation/translate';
import { ActivityStatus } from '~/data/activityStatuses';
import { Alert } from '~/shell/ui/dialogs/Alert';
import { Icon } from '~/shell/ui/display/Icon';
import './ActivityFeedbackAlert.css';
import type { Feedback } from './feedback';

/** Icon and text for each mark that an answer can get. */
const SIGNS: Record<string, { look: string; icon: string; text: string }> = {
  correct: { look: 'Alert__dialog__correct', icon: 'check-circle', text: 'vyx.activ.quiz.rightchoice' },
  unmarked: {
    look: 'Alert__dialog__correct',
    icon: 'check-circle',
    text: ActivityStatus.CONCLUDED.textStatus,
  },
  partially_correct: {
    look: 'Alert__dialog__incorrect Alert__dialog__incorrect--mild',
    icon: 'exclamation-circle',
    text: ActivityStatus.PARTIALLY_CORRECT.textStatus,
  },
  waiting: {
    look: 'Alert__dialog__incorrect Alert__dialog__incorrect--mild',
    icon: 'hourglass-half',
    text: ActivityStatus.WAITING_CORRECTION.textStatus,
  },
};
/**
 * Kept outside `SIGNS` because it is the fallback and has no key of its own.
 */
const WRONG = { look: 'Alert__dialog__incorrect', icon: 'times-circle', text: 'vyx.ui.wronganswer' };

interface ActivityFeedbackAlertProps {
  feedback: Feedback;
  onDismiss: () => void;
}

export function ActivityFeedbackAlert({ feedback, onDismiss }: ActivityFeedbackAlertProps) {
  const t = useTranslate();
  // 'waiting' finds the hourglass entry. A missing or unlisted mark finds none and falls to
  // `WRONG`, so a new mark that isn't a wrong answer needs its own entry in `SIGNS`.
  const { look, icon, text } = SIGNS[feedback.isCorrect ?? ''] ?? WRONG;
  // The sign's text is a translation key and becomes the icon's label, while `feedback.message` is
  // shown as it comes, without translation.
  return (
    <Alert customClassName="Activity__Alert__dialog" onDismiss={onDismiss}>
      <div className="Alert__dialog__mainContent">
        <div className={look}>
          <Icon name={icon} label={t(text)} />
        </div>
        <div className="Alert__dialog__textFeedback">{feedback.message}</div>
      </div>
    </Alert>
  );
}
