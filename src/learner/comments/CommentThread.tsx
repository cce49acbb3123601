import { type ReactNode, useRef, useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/Button';
import { classNames } from '~/shell/ui/classNames';
import { IconClickable } from '~/shell/ui/IconClickable';
import { TimeAgoText } from '~/shell/ui/TimeAgoText';
import { ProfilePicture } from '../identity/ProfilePicture';
import './CommentThread.css';

type Id = string | number;

/** A comment, wherever people comment. */
export interface ThreadComment {
  id: Id;
  /** the comment below which an answer to this one stands: itself, where answers can be answered */
  answerTo: Id;
  userId: Id;
  name: string;
  /** address of the picture */
  thumb?: string;
  text: string;
  date: string;
  /** stands in place of how long ago it was */
  about?: string;
  /** how many people like it, where the thread tells */
  likes?: number;
  answers: ThreadComment[];
}

interface ThreadProps {
  /** the style block of a comment, by which customers' style sheets know it */
  block: string;
  /** where the service tells no pictures of people: the same one beside every comment would say nothing */
  isWithoutFaces?: boolean;
  /** for texts that hold more than words */
  renderText?: (text: string) => ReactNode;
  renderLikes?: (comment: ThreadComment) => ReactNode;
  /**
   * Where an answer is written; `close` puts it away. Without it nobody answers here. When the comment is gone, what is
   * written becomes a comment of its own.
   */
  renderAnswerBox?: (answerTo: Id, close: () => void, isGone: boolean) => ReactNode;
  /** keys of what the buttons say, where their company may word them apart */
  replyKey?: string;
  deleteKey?: string;
  mayDelete: (comment: ThreadComment) => boolean;
  onDelete: (comment: ThreadComment) => void;
}

const includes = (comments: ThreadComment[], id: Id): boolean =>
  comments.some((comment) => comment.id === id || includes(comment.answers, id));

/** Comments with the answers to them. */
export function CommentThread({ comments, ...thread }: ThreadProps & { comments: ThreadComment[] }) {
  const t = useTranslate();
  const [answered, setAnswered] = useState<Id[]>([]);
  const close = (id: Id) => setAnswered((ids) => ids.filter((one) => one !== id));
  const toggle = (id: Id) => (answered.includes(id) ? close(id) : setAnswered([...answered, id]));
  const gone = answered.filter((id) => !includes(comments, id));
  return (
    <>
      {comments.length > 0 && (
        <ul className="CommentThread">
          {comments.map((comment) => (
            <Comment key={comment.id} comment={comment} {...{ thread, answered, toggle, close }} />
          ))}
        </ul>
      )}
      {gone.map((id) => (
        <div key={id} className="Comment__answer">
          <p role="status" className="text-sm">
            {t('vyx.ui.commentgone')}
          </p>
          {thread.renderAnswerBox?.(id, () => close(id), true)}
        </div>
      ))}
    </>
  );
}

interface CommentProps {
  comment: ThreadComment;
  thread: ThreadProps;
  /** comments with an open box for an answer */
  answered: Id[];
  toggle: (id: Id) => void;
  close: (id: Id) => void;
}

function Comment({ comment, ...list }: CommentProps) {
  const { thread, answered, toggle } = list;
  const t = useTranslate();
  const ref = useRef<HTMLLIElement>(null);
  const { replyKey = 'vyx.ui.reply', deleteKey = 'vyx.ui.delete' } = thread;
  const { id, answerTo, name, thumb, text, date, about, answers } = comment;

  function close() {
    // Whoever writes somewhere else by now stays there.
    const isHere = ref.current?.contains(document.activeElement);
    list.close(id);
    if (isHere) ref.current?.focus();
  }

  return (
    <li ref={ref} className={classNames('Comment', thread.block)} tabIndex={-1}>
      {!thread.isWithoutFaces && <ProfilePicture avatar={thumb} size="mini" />}
      <div className="Comment__body">
        <p className="Comment__text">
          <strong>{name}: </strong>
          {thread.renderText?.(text) ?? text}
        </p>
        <div className="Comment__foot text-xs">
          {about ?? <TimeAgoText date={date} />}
          {thread.renderLikes?.(comment)}
          {thread.renderAnswerBox && (
            <IconClickable icon="reply" label={t(replyKey)} onClick={() => toggle(answerTo)} />
          )}
          {thread.mayDelete(comment) && (
            <Button
              type="danger"
              size="3"
              icon="times"
              label={t(deleteKey)}
              clickHandler={() => thread.onDelete(comment)}
            />
          )}
        </div>
      </div>
      {answers.length > 0 && (
        <ul className="CommentThread CommentThread--answers">
          {answers.map((answer) => (
            <Comment key={answer.id} comment={answer} {...list} />
          ))}
        </ul>
      )}
      {answered.includes(id) && (
        <div className="Comment__answer">{thread.renderAnswerBox?.(id, close, false)}</div>
      )}
    </li>
  );
}
