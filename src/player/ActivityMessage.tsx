/*
 * Draws a notice with an icon, a text and optional buttons in place of an activity. The caller
 * names a kind, but a refused request overrides it, and being offline changes the usual text of an
 * error. The buttons depend on which handlers the caller passes.
 */
import { isOnline } from '~/core/device/platform';
import { useWhenOnline } from '~/core/device/useWhenOnline';
import { isRefused } from '~/core/http/apiError';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import {
  FriendlyWarningMessage,
  type FriendlyWarningMessageProps,
} from '~/shell/ui/display/FriendlyWarningMessage';
import { Icon } from '~/shell/ui/display/Icon';

/**
 * The keys double as the allowed values of the `kind` prop.
 */
const MESSAGES = {
  error: { block: 'Activity__erro', icon: 'times-circle', text: 'vyx.admin.Activity.ApiErrorMessage' },
  gone: { block: 'Activity__empty', icon: 'exclamation-circle', text: 'vyx.ui.modulegone' },
  refused: { block: 'Activity__empty', icon: 'user-lock', text: 'vyx.ui.notallowed' },
  empty: { block: 'Activity__empty', icon: 'exclamation-circle', text: 'vyx.admin.Activity.EmptyMessage' },
  /** The module has no activities for this learner now. */
  closed: { block: 'Activity__empty', icon: 'info-circle', text: 'vyx.rousta.waiting.longtextstatus' },
};

interface ActivityMessageProps {
  kind: keyof typeof MESSAGES;
  /** The cause of a failed load. */
  error?: unknown;
  /** Replaces the usual text of this kind of message. */
  text?: string;
  /**
   * Without it there is no button for trying again.
   */
  onRetry?: () => void;
  onBack?: () => void;
  actionButton?: FriendlyWarningMessageProps['actionButton'];
}

/** Takes the place of the activities when there are none to show. */
export function ActivityMessage(props: ActivityMessageProps) {
  const { error, text, actionButton, onRetry, onBack } = props;
  const t = useTranslate();
  // Refusal wins over the caller's kind: 'error' with a refused request becomes 'refused', which
  // drops the retry button and changes the role from 'alert' to 'status'.
  const kind = isRefused(error) ? 'refused' : props.kind;
  const { block, icon, text: usual } = MESSAGES[kind];
  // Read at render time, and only for an error that wasn't refused.
  const isOffline = kind === 'error' && !isOnline();
  // Hooks can't be called conditionally, so the check for a missing `onRetry` sits inside the
  // callback.
  useWhenOnline(() => onRetry?.());
  // A `text` from the caller comes before both the offline text and the usual one.
  return (
    <div className={block} role={kind === 'error' ? 'alert' : 'status'}>
      <Icon name={icon} size="3x" />
      <FriendlyWarningMessage
        title={text ?? t(isOffline ? 'vyx.ui.networkneeded' : usual)}
        actionButton={actionButton}
        id="step1_Content"
      />
      {onRetry && kind !== 'refused' && (
        <Button look="outlined" clickHandler={onRetry}>
          {t('vyx.all.tryagain')}
        </Button>
      )}
      {onBack && (
        <Button look="outlined" clickHandler={onBack}>
          {t('vyx.all.back')}
        </Button>
      )}
    </div>
  );
}
