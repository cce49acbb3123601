import { type FocusEvent, type ReactNode, useCallback, useRef, useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { useLinesInSight } from '~/shell/ui/behaviour/useLinesInSight';
import { Button } from '~/shell/ui/buttons/Button';
import { IconClickable } from '~/shell/ui/buttons/IconClickable';
import { classNames } from '~/shell/ui/display/classNames';
import { NamedPart } from '~/shell/ui/display/PartName';
import { TimeAgoText } from '~/shell/ui/display/TimeAgoText';
import { ProfilePicture } from '../identity/ProfilePicture';
import './CommentThread.css';
import { KnownLikes, type Likes } from './knownLikes';

type Id = string | number;

/** A comment in the form that every thread uses. */
export interface ThreadComment {
  id: Id;
  /**
   * Id of the comment to which a new answer belongs. For an answer that can't have answers itself, this is
   * its parent.
   */
  answerTo: Id;
  userId: Id | undefined;
  /** Empty if the author was deleted. */
  name: string;
  /** Address of the author's picture. */
  thumb?: string;
  text: string;
  date: string;
  /** Replaces the text that tells how long ago the comment was written. */
  about?: string;
  /** Number of likes, if the service has sent it with the comment. */
  likes?: number;
  answers: ThreadComment[];
}

interface ThreadProps {
  /** Class prefix of a comment, which customers' style sheets use. */
  block: string;
  /** Leaves out pictures where the service gives none: every comment would have the same placeholder. */
  isWithoutFaces?: boolean;
  /** For texts that contain more than plain text, such as a picture. */
  renderText?: (text: string) => ReactNode;
  renderLikes?: (comment: ThreadComment) => ReactNode;
  /**
   * Draws the form for an answer; undefined where answers are closed. If `isGone` is set, the comment was
   * deleted and the text becomes a new comment.
   */
  renderAnswerBox?: (answerTo: Id, close: () => void, isGone: boolean) => ReactNode;
  /**
   * Translation keys of the buttons' texts. Blog comments have their own, because companies may have reworded
   * those.
   */
  replyKey?: string;
  deleteKey?: string;
  /** Id of a comment that is drawn even if a long list shows other ones. */
  drawnId?: Id;
  mayDelete: (comment: ThreadComment) => boolean;
  onDelete: (comment: ThreadComment) => void;
}

/** Longer lists draw only their visible comments, because drawing all would take seconds. */
const DRAWN_WHOLE = 40;

const includes = (comments: ThreadComment[], id: Id | undefined): boolean =>
  comments.some((comment) => comment.id === id || includes(comment.answers, id));

export function CommentThread({ comments, ...thread }: ThreadProps & { comments: ThreadComment[] }) {
  const t = useTranslate();
  const [answered, setAnswered] = useState<Id[]>([]);
  const close = (id: Id) => setAnswered((ids) => ids.filter((one) => one !== id));
  const toggle = (id: Id) => (answered.includes(id) ? close(id) : setAnswered([...answered, id]));
  const gone = answered.filter((id) => !includes(comments, id));
  const [likes] = useState(() => new Map<string, Likes>());
  const list = { thread, answered, toggle, close };
  return (
    <>
      <KnownLikes value={likes}>
        {comments.length > DRAWN_WHOLE && <LongList comments={comments} {...list} />}
        {comments.length > 0 && comments.length <= DRAWN_WHOLE && (
          <ul className="CommentThread">
            {comments.map((comment) => (
              <Comment key={comment.id} comment={comment} {...list} />
            ))}
          </ul>
        )}
      </KnownLikes>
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

interface ListProps {
  thread: ThreadProps;
  /** Ids of comments with an open form for an answer. */
  answered: Id[];
  toggle: (id: Id) => void;
  close: (id: Id) => void;
}

const USUAL_HEIGHT = 110;

/** Draws only the visible comments of a long list, and the last focused one, which may contain typed text. */
function LongList({ comments, ...list }: ListProps & { comments: ThreadComment[] }) {
  const ref = useRef<HTMLUListElement>(null);
  const lastId = useRef<Id>(undefined);
  const { virtualizer, scrollMargin } = useLinesInSight(ref, {
    count: comments.length,
    getItemKey: useCallback((place: number) => comments[place]!.id, [comments]),
    usualHeight: USUAL_HEIGHT,
    overscan: 4,
    kept: () => comments.findIndex((comment) => includes([comment], list.thread.drawnId ?? lastId.current)),
    lines: comments,
  });
  function noteFocus({ target }: FocusEvent) {
    const place = target.closest<HTMLElement>('[data-index]')?.dataset.index;
    lastId.current = comments[Number(place)]?.id;
  }
  return (
    <ul
      ref={ref}
      className="CommentThread CommentThread--long"
      style={{ height: virtualizer.getTotalSize() }}
      onFocus={noteFocus}
    >
      {virtualizer.getVirtualItems().map(({ key, index, start }) => (
        <Comment
          key={key}
          comment={comments[index]!}
          place={{ index, top: start - scrollMargin, measure: virtualizer.measureElement }}
          {...list}
        />
      ))}
    </ul>
  );
}

interface CommentProps extends ListProps {
  comment: ThreadComment;
  place?: { index: number; top: number; measure: (element: HTMLElement | null) => void };
}

function Comment({ comment, place, ...list }: CommentProps) {
  const { thread, answered, toggle } = list;
  const t = useTranslate();
  const ref = useRef<HTMLLIElement>(null);
  const { replyKey = 'vyx.ui.reply', deleteKey = 'vyx.ui.deletecomment' } = thread;
  const { id, answerTo, name, thumb, text, date, about, answers } = comment;

  function close() {
    // Moves the focus only if it is in this comment: the person may already be typing elsewhere.
    const isHere = ref.current?.contains(document.activeElement);
    list.close(id);
    if (isHere) ref.current?.focus();
  }

  return (
    <li
      ref={(element) => {
        ref.current = element;
        place?.measure(element);
      }}
      className={classNames('Comment', thread.block)}
      tabIndex={-1}
      data-index={place?.index}
      data-comment={id}
      style={place && { translate: `0 ${place.top}px` }}
    >
      {!thread.isWithoutFaces && <ProfilePicture avatar={thumb} size="mini" />}
      <div className="Comment__body">
        <p className="Comment__text">
          {name && <strong>{name}: </strong>}
          {thread.renderText?.(text) ?? text}
        </p>
        <div className="Comment__foot text-xs">
          {about ?? <TimeAgoText date={date} />}
          <NamedPart name={name}>
            {thread.renderLikes?.(comment)}
            {thread.renderAnswerBox && (
              <IconClickable icon="reply" label={t(replyKey)} onClick={() => toggle(answerTo)} />
            )}
            {thread.mayDelete(comment) && (
              <Button
                look="danger"
                size="tiny"
                icon="times"
                label={t(deleteKey)}
                clickHandler={() => thread.onDelete(comment)}
              />
            )}
          </NamedPart>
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
