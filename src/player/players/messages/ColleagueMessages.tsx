import { type ReactNode, useRef, useState } from 'react';
import { useStore } from 'react-redux';
import { useParams } from 'react-router';
import { sameId } from '~/core/legacy';
import { addNotificationSuccess } from '~/core/notifications/notices';
import { tellFailure } from '~/core/requests/failureMessages';
import { selectCurrentRound } from '~/core/round/currentRound';
import { refreshRound } from '~/core/round/loads';
import type { AppStore } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { Spinner } from '~/shell/ui/display/Spinner';
import { ActivityMessage } from '../../ActivityMessage';
import type { ActivityPlayerProps } from '../../contract';
import './ColleagueMessages.css';
import { MessageForm } from './MessageForm';
import { MessageList } from './MessageList';
import type { MessageKind } from './messageKinds';
import type { Message } from './messages';
import { useMessages } from './useMessages';

interface ColleagueMessagesProps extends Pick<ActivityPlayerProps, 'round' | 'activity'> {
  kind: MessageKind;
  question: ReactNode;
  /** Number of messages still to be sent, if the module asks for a number. */
  left?: number;
  /** Text below the button that starts a message. */
  hint?: ReactNode;
  highestMark?: number;
  /** False while the module accepts no messages. */
  canWrite?: boolean;
  renderWorth: (message: Message) => ReactNode;
}

/**
 * Lists sent and received messages and lets the learner write new ones. The service decides when the activity
 * is done.
 */
export function ColleagueMessages(props: ColleagueMessagesProps) {
  const { kind, round, activity, question, left, hint, highestMark, canWrite = true, renderWorth } = props;
  const { attemptID = '', roundId = '' } = round;
  const { dispatch, getState } = useStore() as AppStore;
  const t = useTranslate();
  const { competitionId = '' } = useParams();
  const { messages, isLoading, isMissing, error, load, reload } = useMessages(kind, {
    attemptId: attemptID,
    roundId,
  });
  const [isWriting, setIsWriting] = useState(false);
  const panel = useRef<HTMLDivElement>(null);

  function close() {
    // Moves the focus only if it is in this panel: the learner may already be typing elsewhere.
    const isHere = panel.current?.contains(document.activeElement);
    setIsWriting(false);
    if (isHere) panel.current?.focus({ preventScroll: true });
  }

  function bringUpToDate() {
    // Sending may end when the learner is already in another module, which needs no update.
    if (!sameId(selectCurrentRound(getState()).attemptID, attemptID)) return;
    reload();
    dispatch(refreshRound(competitionId)).catch((error) => dispatch(tellFailure(error, 'vyx.ui.loadfailed')));
  }
  function goOn() {
    close();
    dispatch(addNotificationSuccess(t(kind.texts.sent)));
    bringUpToDate();
  }

  const isDone = left !== undefined && left <= 0;
  const hasForm = isWriting && !isDone;
  if (isLoading) return <Spinner />;
  if (isMissing) return <ActivityMessage kind="error" error={error} onRetry={load} />;
  return (
    <div ref={panel} className="Acknowledgement" tabIndex={-1}>
      {question}
      {canWrite && !hasForm && (
        <div className="AcknoledgementNew">
          <div className="AcknoledgementNew__new">
            <Button size="small" disabled={isDone} clickHandler={() => setIsWriting(true)}>
              {t(kind.texts.write)}
              {left !== undefined && ` (${Math.max(0, left)})`}
            </Button>
          </div>
          {hint}
        </div>
      )}
      {hasForm ? (
        <div className="AcknoledgementNew">
          <MessageForm
            {...{ kind, highestMark }}
            activityId={activity.activityId}
            attemptId={attemptID}
            onCancel={close}
            onSent={goOn}
            onRefused={bringUpToDate}
          />
        </div>
      ) : (
        <MessageList messages={messages} none={kind.texts.none} renderWorth={renderWorth} />
      )}
    </div>
  );
}
