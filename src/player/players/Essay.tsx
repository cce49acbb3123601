/*
 * Plays an activity answered with free text: statement, image, text area, tip and the corrector's
 * comment. Typed text goes through useEntered, and whether the activity is over decides both if
 * the field can be edited and which text it shows.
 */
import { useId } from 'react';
import { isOver } from '~/core/round/selectors';
import { classNames } from '~/shell/ui/display/classNames';
import { CharsLeft } from '~/shell/ui/inputs/CharsLeft';
import type { ActivityPlayerProps } from '../contract';
import { ActivityImage } from '../frame/ActivityImage';
import { Statement } from '../frame/Statement';
import { ActivityTip } from './ActivityTip';
import './Essay.css';
import { EssayFeedback } from './EssayFeedback';
import './question.css';
import { useEntered } from './useEntered';

/**
 * Shared by the text area and the counter, so the limit enforced and the limit displayed agree.
 */
const MAX_LENGTH = 1500;

export function Essay(props: ActivityPlayerProps) {
  const { activity } = props;
  // Empty text is turned into undefined, so clearing the field does not count as an answer of zero
  // length.
  const [typed, type] = useEntered<string>(props, (text) => text || undefined);
  const questionId = useId();
  // Once closed, the saved answer wins and typed text is only a fallback. While open, typed text
  // wins even if it is empty: with 'abc' saved and '' typed, ?? keeps '', so a learner can clear
  // the field; || would bring 'abc' back.
  const isClosed = isOver(activity, props.round);
  // Text typed while the answer was being sent is not part of the answer.
  const text = isClosed ? activity.answer || typed : (typed ?? activity.answer);

  return (
    <div className="Essay">
      <div className="Essay__question" id={questionId}>
        <Statement activity={activity} />
      </div>
      <ActivityImage activity={activity} />
      <div className={classNames('Essay__answer', isClosed && 'Essay__answer--disabled')}>
        <textarea
          rows={6}
          maxLength={MAX_LENGTH}
          aria-labelledby={questionId}
          disabled={isClosed}
          value={text ?? ''}
          onChange={({ target }) => type(target.value)}
        />
        <CharsLeft typed={typed} max={MAX_LENGTH} visible={!isClosed} />
      </div>
      <ActivityTip activity={activity} round={props.round} />
      <EssayFeedback activity={activity} />
    </div>
  );
}
