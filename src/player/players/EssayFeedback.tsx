/*
 * Shows the feedback on an activity in an alert box, or nothing if it is missing or empty. The
 * text is rendered as plain React text, so markup in it appears literally.
 */
import type { RoundActivity } from '~/core/round/payload';
import { useTranslate } from '~/core/translation/translate';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';

/** A corrector's comment on an answer. */
export function EssayFeedback({ activity }: { activity: RoundActivity }) {
  const t = useTranslate();
  if (!activity.feedback) return null;
  return (
    <div className="Essay__feedback">
      <MessageAlert className="MessageAlert--Essay">
        <p className="text-bold">{t('vyx.activity.feedbackReceived')}</p>
        <p className="Essay__feedback__text">{activity.feedback}</p>
      </MessageAlert>
    </div>
  );
}
