/*
 * Lets the learner pick one or several alternatives of a question and turns the picked ids into an
 * answer. `useEntered` holds the ids, `choose` replaces the list on each change, and the callback
 * given to the hook derives the answer from it. Once the activity is over, the answer recorded on
 * each alternative takes precedence over the ids held here.
 */
import { useState } from 'react';
import { isTrue } from '~/core/legacy';
import { choiceAnswer } from '~/core/round/answerText';
import type { ActivityAlternative } from '~/core/round/payload';
import { activityAlternatives, isOver } from '~/core/round/selectors';
import { ACTIVITY_TYPES } from '../activityPlayers';
import type { ActivityPlayerProps } from '../contract';
import { ActivityImage } from '../frame/ActivityImage';
import { Statement } from '../frame/Statement';
import { ActivityTip } from './ActivityTip';
import './Quiz.css';
import { QuizAnswer } from './QuizAnswer';
import './question.css';
import { useEntered } from './useEntered';

interface QuizProps extends ActivityPlayerProps {
  /**
   * False gives radio buttons, where a new choice replaces the old one; true gives checkboxes,
   * where choices add up.
   */
  allowMultipleAnswers?: boolean;
}

export function Quiz({ allowMultipleAnswers = false, ...props }: QuizProps) {
  const { activity, round } = props;
  const alternatives = activityAlternatives(activity);
  const isOffered = (id: string) => alternatives.some(({ alternativeId }) => alternativeId === id);
  const [chosen = [], setChosen] = useEntered<string[]>(props, (ids) => {
    // If an administrator has deleted what the learner chose, the learner must choose again.
    const isGone = ids.length > 0 && !ids.some(isOffered);
    // Undefined stands for no answer. An empty list doesn't count as gone, and one surviving id is
    // enough to keep the answer.
    return isGone ? undefined : choiceAnswer(alternatives, new Set(ids));
  });
  // Set by the tip's button; from then on the alternatives with `canHide` are passed on as
  // deleted.
  const [isReduced, setIsReduced] = useState(false);
  const isClosed = isOver(activity, round);
  // Closing and marking are separate: an activity may be closed while the round isn't done yet,
  // and unmarked activity types get no marks at all.
  const isMarked = round.status === 'done' && !ACTIVITY_TYPES[activity.type]?.isUnmarked;

  function choose({ alternativeId }: ActivityAlternative, isChecked: boolean) {
    // Ids that are no longer offered drop out here. With ['a', 'b'] chosen, ticking 'c' gives
    // ['a', 'b', 'c'] and unticking 'a' gives ['b']; removing the changed id first prevents
    // duplicates.
    const others = allowMultipleAnswers ? chosen.filter((id) => id !== alternativeId && isOffered(id)) : [];
    setChosen(isChecked ? [...others, alternativeId] : others);
  }

  return (
    <fieldset className="Quiz">
      <legend className="Quiz__question">
        <Statement activity={activity} />
      </legend>
      <ActivityImage activity={activity} />
      {alternatives.map((alternative) => (
        <QuizAnswer
          key={alternative.alternativeId}
          groupName={`quiz-${activity.activityId}`}
          alternative={alternative}
          round={round}
          allowMultipleAnswers={allowMultipleAnswers}
          isChecked={
            isClosed && alternative.answer
              ? isTrue(alternative.answer)
              : chosen.includes(alternative.alternativeId)
          }
          isDeleted={isReduced && isTrue(alternative.canHide)}
          isClosed={isClosed}
          isMarked={isMarked}
          showResult={isTrue(activity.displaySearchIndicators)}
          onChange={(isChecked) => choose(alternative, isChecked)}
        />
      ))}
      <ActivityTip activity={activity} round={round} onDeleteAlternatives={() => setIsReduced(true)} />
    </fieldset>
  );
}
