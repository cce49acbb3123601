import type { ActivityPlayerProps } from '../contract';
import { Quiz } from './Quiz';

/** A question with any number of right alternatives. */
export const MultipleQuiz = (props: ActivityPlayerProps) => <Quiz {...props} allowMultipleAnswers />;
