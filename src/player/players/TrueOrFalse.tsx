/*
 * Keeps a map from statement id to the learner's choice and derives the answer from it. Each
 * statement's row reports its choice, which is merged into a new map, and the callback given to
 * `useEntered` withholds the answer until the map covers all the statements.
 */
import { isTrue } from '~/core/legacy';
import { choiceAnswer } from '~/core/round/answerText';
import { activityAlternatives, isOver } from '~/core/round/selectors';
import type { ActivityPlayerProps } from '../contract';
import { ActivityImage } from '../frame/ActivityImage';
import { Statement } from '../frame/Statement';
import { ActivityTip } from './ActivityTip';
import './Quiz.css';
import './question.css';
import { TrueOrFalseAnswer } from './TrueOrFalseAnswer';
import { useEntered } from './useEntered';

/** Statements to mark as true or false. The learner can send the answer after marking every statement. */
export function TrueOrFalse(props: ActivityPlayerProps) {
  const { activity, round } = props;
  const statements = activityAlternatives(activity);
  const [choices = {}, setChoices] = useEntered<Record<string, boolean>>(props, (said) => {
    // With statements 1 and 2, { 1: true } is incomplete and gives undefined, while { 1: true, 2:
    // false } gives an answer with only 1 in the set.
    const saidTrue = new Set(Object.keys(said).filter((id) => said[id]));
    // Tests for the key and not the value, because a statement marked false counts as marked.
    const isComplete = statements.every(({ alternativeId }) => alternativeId in said);
    return isComplete ? choiceAnswer(statements, saidTrue) : undefined;
  });
  // Once closed, a recorded answer on the statement replaces the local choice; without one, the
  // local choice still shows.
  const isClosed = isOver(activity, round);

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
          isClosed={isClosed}
          choice={isClosed && statement.answer ? isTrue(statement.answer) : choices[statement.alternativeId]}
          onChange={(isSaidTrue) => setChoices({ ...choices, [statement.alternativeId]: isSaidTrue })}
        />
      ))}
      <ActivityTip activity={activity} round={round} />
    </div>
  );
}
