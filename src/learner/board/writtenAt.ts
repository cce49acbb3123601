import { createContext, use, useEffect, useState } from 'react';
import type { WikiQuestion } from './questions';

/** A question that somebody is writing at, as it was when they began, with its place in the list. */
interface WrittenAt {
  question: WikiQuestion;
  place: number;
}

/** Keeps a question in sight until the function that it gives is called. */
export const KeepQuestion = createContext<(question: WikiQuestion) => () => void>(() => () => {});

/** What an answer or a comment hangs on is there no more. */
const hasGone = ({ question }: WrittenAt, now: WikiQuestion | undefined) =>
  !now || (question.answer !== null && now.answer === null);

/** The questions that are listed, and as they were those that have gone while somebody was writing at them. */
export function useWrittenAt(listed: WikiQuestion[]) {
  const [written, setWritten] = useState<WrittenAt[]>([]);
  function keep(question: WikiQuestion) {
    const own = { question, place: listed.indexOf(question) };
    setWritten((others) => [...others, own]);
    return () => setWritten((all) => all.filter((one) => one !== own));
  }
  const shown = written.reduce((questions, one) => {
    const place = questions.findIndex(({ wiki_id }) => wiki_id === one.question.wiki_id);
    if (!hasGone(one, questions[place])) return questions;
    return place === -1
      ? questions.toSpliced(one.place, 0, one.question)
      : questions.with(place, one.question);
  }, listed);
  return { shown, keep, letGo: () => setWritten([]) };
}

/** Keeps a question in sight for as long as a form is open at it. */
export function useKeepQuestion(question: WikiQuestion) {
  const keep = use(KeepQuestion);
  // biome-ignore lint/correctness/useExhaustiveDependencies: as it was when the form opened
  useEffect(() => keep(question), []);
}
