import { useState } from 'react';
import { isTrue } from '~/core/legacy';
import { choiceAnswer } from '~/core/round/answerText';
import type { ActivityAlternative } from '~/core/round/payload';
import { activityAlternatives } from '~/core/round/selectors';
import type { ActivityPlayerProps } from '../contract';
import { ActivityImage } from '../frame/ActivityImage';
import { Statement } from '../frame/Statement';
import { ActivityTip } from './ActivityTip';
import './Quiz.css';
import './question.css';
import { TrueOrFalseAnswer } from './TrueOrFalseAnswer';

/** Statements to be told true or false; the answer counts once all of them have one. */
export function TrueOrFalse({ activity, round, onActivityAnswerChange }: ActivityPlayerProps) {
  const statements = activityAlternatives(activity);
  const [choices, setChoices] = useState<Record<string, boolean>>({});
  const isDone = isTrue(activity.isDone);

  function choose({ alternativeId }: ActivityAlternative, isSaidTrue: boolean) {
    const next = { ...choices, [alternativeId]: isSaidTrue };
    setChoices(next);
    const saidTrue = new Set(Object.keys(next).filter((id) => next[id]));
    const isComplete = Object.keys(next).length >= statements.length;
    onActivityAnswerChange(activity, isComplete ? choiceAnswer(statements, saidTrue) : undefined);
  }

  return (
    <div className="TrueOrFalse">
      <div className="TrueOrFalse__question">
        <Statement activity={activity} />
      </div>
      <ActivityImage activity={activity} />
      {statements.map((statement) => (
        <TrueOrFalseAnswer
          key={statement.alternativeId}
          groupName={`statement-${activity.activityId}-${statement.alternativeId}`}
          alternative={statement}
          round={round}
          isDone={isDone}
          choice={isDone && statement.answer ? isTrue(statement.answer) : choices[statement.alternativeId]}
          onChange={(isSaidTrue) => choose(statement, isSaidTrue)}
        />
      ))}
      <ActivityTip activity={activity} />
    </div>
  );
}
