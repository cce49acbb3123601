/*
 * Shows the messages exchanged with colleagues, filtered by direction if the learner wishes. The
 * list filters what it is given and keeps the order. The caller decides through `renderWorth` what
 * stands beside each message, and `MessageItem` receives the result as its children.
 */
import { type ReactNode, useState } from 'react';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { selectUser } from '~/core/user/user';
import { ProfilePicture } from '~/learner/identity/ProfilePicture';
import { Button } from '~/shell/ui/buttons/Button';
import { ButtonGroup } from '~/shell/ui/buttons/ButtonGroup';
import { TimeAgoText } from '~/shell/ui/display/TimeAgoText';
import type { Message } from './messages';

interface MessageListProps {
  messages: Message[];
  /** Translation key of the text for an empty list. */
  none: string;
  /** Draws the points or the mark of a message. */
  renderWorth: (message: Message) => ReactNode;
}

export function MessageList({ messages, none, renderWorth }: MessageListProps) {
  const t = useTranslate();
  // `undefined` stands for all messages. The choice is lost when the form takes the list's place,
  // so the full list is back after writing.
  const [status, setStatus] = useState<Message['statusId']>();
  const shown = messages.filter(({ statusId }) => !status || statusId === status);
  // The filter buttons depend on all messages, not on those shown; otherwise a learner who filters
  // for an empty direction couldn't get back. Messages carry no id, so date, name and text
  // together form the key.
  return (
    <div className="AcknowledgementList">
      {messages.length > 0 && (
        <div className="AcknowledgementList__header">
          <ButtonGroup activeButton={1}>
            <Button clickHandler={() => setStatus(undefined)}>{t('vyx.activ.ackno.all')}</Button>
            <Button clickHandler={() => setStatus('received')}>{t('vyx.activ.ackno.received')}</Button>
            <Button clickHandler={() => setStatus('sent')}>{t('vyx.activ.ackno.sent')}</Button>
          </ButtonGroup>
        </div>
      )}
      {shown.length > 0 ? (
        <ul className="AcknowledgementList__body">
          {shown.map((message) => (
            <MessageItem
              key={[message.registrationDate, message.userName, message.text].join()}
              message={message}
            >
              {renderWorth(message)}
            </MessageItem>
          ))}
        </ul>
      ) : (
        <p className="AcknowledgementList__none text-sm">{t(none)}</p>
      )}
    </div>
  );
}

function MessageItem({ message, children }: { message: Message; children: ReactNode }) {
  const t = useTranslate();
  const { thumb } = useAppSelector((state) => selectUser(state));
  const { statusId, userName, text, registrationDate } = message;
  // Starts in the order of a sent message, with the learner first. A message holds no picture of
  // the colleague, so only the learner's is passed on.
  const people = [
    { name: t('vyx.activ.ackno.you'), avatar: thumb },
    { name: userName, avatar: undefined },
  ];
  // Must run before the pair is taken apart below. For a message received from Tomás, he becomes
  // the sender and the learner the recipient. Reversing in place is harmless, because the array is
  // built anew on each render.
  if (statusId === 'received') people.reverse();
  const [sender, recipient] = people;
  // The children may be false, as for sent feedback, and then React draws nothing after the text.
  return (
    <li className="AcknowledgementItem">
      <div className="AcknowledgementItem__col1">
        <ProfilePicture size="mini" avatar={sender?.avatar} />
        <ProfilePicture size="mini" avatar={recipient?.avatar} />
      </div>
      <div className="AcknowledgementItem__col2">
        <div className="text-sm">
          <span className="AcknowledgementItem__playername">{sender?.name}</span> {t('vyx.activ.ackno.to')}{' '}
          <span className="AcknowledgementItem__playername">{recipient?.name}</span>:
        </div>
        <p className="AcknowledgementItem__text">{text}</p>
        <div className="AcknowledgementItem__date text-xs">
          <TimeAgoText date={registrationDate} />
        </div>
      </div>
      {children}
    </li>
  );
}
