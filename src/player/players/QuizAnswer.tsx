/*
 * Draws one alternative of a question as a checkbox or radio button, with the marks and vote
 * figures that the round and the activity allow. It keeps no state: the parent decides what is
 * checked, and each change goes back through `onChange`.
 */
import { isTrue } from '~/core/legacy';
import type { ActivityAlternative, Round } from '~/core/round/payload';
import { useTranslate } from '~/core/translation/translate';
import { classNames } from '~/shell/ui/display/classNames';
import { ProgressBar } from '~/shell/ui/display/ProgressBar';
import { AnswerMark } from './AnswerMark';

interface QuizAnswerProps {
  /**
   * Shared by all the alternatives of one question, so that the browser treats their radio buttons
   * as one group.
   */
  groupName: string;
  alternative: ActivityAlternative;
  round: Partial<Round>;
  allowMultipleAnswers: boolean;
  isChecked: boolean;
  /** The help button has removed this alternative. */
  isDeleted: boolean;
  /**
   * Disables the input but shows no marks by itself; those depend on `isMarked`.
   */
  isClosed: boolean;
  /** The learner can't answer any more, so right and wrong alternatives are marked. */
  isMarked: boolean;
  /** Shows how many learners chose this alternative. */
  showResult: boolean;
  onChange: (isChecked: boolean) => void;
}

export function QuizAnswer(props: QuizAnswerProps) {
  const { alternative, round, isChecked, isDeleted, isClosed, isMarked, showResult, onChange } = props;
  const t = useTranslate();
  const isRight = isTrue(alternative.isCorrect);
  // The mark goes by the answer recorded on the alternative, not by `isChecked`, so alternatives
  // that the learner left out get none. The round must also allow learners to see their own
  // answer.
  const hasMark = isMarked && isTrue(round.allowMyAnswer) && isTrue(alternative.answer);
  // Deleted alternatives stay on the page, disabled, instead of disappearing.
  const isDisabled = isDeleted || isClosed;
  // A missing or unreadable figure becomes NaN in `Number` and then 0, so the label reads '0%' and
  // not 'NaN%'.
  const share = Number(alternative.percentOfUsersWhoSelectedAlternative) || 0;
  // Exactly one vote takes the singular text; 0 takes the same text as 2 or more.
  const votes = Number(alternative.totalOfUsersWhoSelectedAlternative) || 0;

  return (
    <label className={classNames('QuizAnswer', isDisabled && 'QuizAnswer--disabled')}>
      {hasMark && <AnswerMark isRight={isRight} />}
      <input
        className="QuizAnswer__input"
        type={props.allowMultipleAnswers ? 'checkbox' : 'radio'}
        name={props.groupName}
        checked={isChecked}
        disabled={isDisabled}
        onChange={(event) => onChange(event.target.checked)}
      />
      <span className="QuizAnswer__label">
        {alternative.text}
        {isMarked && isTrue(round.allowFeedback) && isRight && (
          // Screen readers skip this label if `AnswerMark` has already told them that the answer is right.
          <span className="label-info" aria-hidden={hasMark || undefined}>
            {t('vyx.activ.quiz.rightchoice')}
          </span>
        )}
        {showResult && (
          <span className="QuizAnswer__progressbar">
            <ProgressBar percent={`${share}%`} />
            <span className="QuizAnswer__progressbar__label">
              {`${share}% (${votes} ${t(votes === 1 ? 'vyx.activ.quiz.onevote' : 'vyx.activ.quiz.vote')})`}
            </span>
          </span>
        )}
      </span>
    </label>
  );
}
