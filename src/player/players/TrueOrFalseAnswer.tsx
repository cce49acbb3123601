/*
 * Draws one statement with a radio button for true and one for false, and adds the learner's mark
 * and the correct answer when the round is done and allows them. The choice belongs to the parent,
 * which receives each new one through `onChange`.
 */
import { useId } from 'react';
import { isTrue } from '~/core/legacy';
import type { ActivityAlternative, Round } from '~/core/round/payload';
import { useTranslate } from '~/core/translation/translate';
import { classNames } from '~/shell/ui/display/classNames';
import { AnswerMark } from './AnswerMark';
import './TrueOrFalseAnswer.css';

interface TrueOrFalseAnswerProps {
  groupName: string;
  alternative: ActivityAlternative;
  round: Partial<Round>;
  isClosed: boolean;
  /** Undefined until the learner has chosen. */
  choice: boolean | undefined;
  onChange: (isSaidTrue: boolean) => void;
}

export function TrueOrFalseAnswer(props: TrueOrFalseAnswerProps) {
  const { groupName, alternative, round, isClosed, choice, onChange } = props;
  const t = useTranslate();
  // Ties the group to the statement's text, so that screen readers announce what is being judged.
  const textId = useId();
  // Marks wait for the whole round to be done, whereas `isClosed` just disables the buttons.
  const isOver = round.status === 'done';
  // Saying false to a false statement is right, since false equals false. An undefined choice
  // equals neither value, so an unanswered statement is marked wrong.
  const isRight = isTrue(alternative.isCorrect) === choice;
  // The page shows the first letter of this word, hidden from screen readers, which get the whole
  // word instead.
  const wordFor = (value: boolean) => t(value ? 'vyx.activ.vf.v' : 'vyx.activ.vf.f');

  return (
    <div
      className={classNames('TrueOrFalseAnswer', isClosed && 'TrueOrFalseAnswer--disabled')}
      role="radiogroup"
      aria-labelledby={textId}
    >
      {isOver && isTrue(round.allowMyAnswer) && <AnswerMark isRight={isRight} />}
      {[true, false].map((value) => (
        <label key={String(value)} className="TrueOrFalseAnswer__inputgroup">
          <input
            type="radio"
            name={groupName}
            checked={choice === value}
            disabled={isClosed}
            onChange={() => onChange(value)}
          />
          <span aria-hidden="true">{wordFor(value).charAt(0)}</span>
          <span className="visually-hidden">{wordFor(value)}</span>
        </label>
      ))}
      <div id={textId} className="TrueOrFalseAnswer__answer">
        {alternative.text}
        {isOver && isTrue(round.allowFeedback) && (
          <span className="label-info">
            {t('vyx.activ.vf.answeris')} {wordFor(isTrue(alternative.isCorrect))}
          </span>
        )}
      </div>
    </div>
  );
}
