import { createContext, use, useEffect, useState } from 'react';
import { useAppDispatch } from '~/core/store/store';
import { findQuestion, hasGone } from './findPost';
import type { WikiQuestion } from './questions';

/** A question with an open answer, as it was when that was begun, with its place in the list. */
interface WrittenAt {
  question: WikiQuestion;
  place: number;
}

interface Keeper {
  /** keeps a question in sight until the function that it gives is called */
  keep: (question: WikiQuestion) => () => void;
  /** ids of the questions that were deleted, or whose answers were, while an answer was open */
  gone: number[];
}

export const KeepQuestion = createContext<Keeper>({ keep: () => () => {}, gone: [] });

/** The listed questions, and those besides with an open answer. */
export function useWrittenAt(listed: WikiQuestion[]) {
  const dispatch = useAppDispatch();
  const [written, setWritten] = useState<WrittenAt[]>([]);
  /** what has become of those that the list leaves out, by id */
  const [unlisted, setUnlisted] = useState<Record<number, WikiQuestion | undefined>>({});

  function keep(question: WikiQuestion) {
    const own = { question, place: listed.indexOf(question) };
    setWritten((others) => [...others, own]);
    return () => setWritten((all) => all.filter((one) => one !== own));
  }

  // An answer takes a question out of a list of unanswered ones, and a newer question puts it on the next page.
  useEffect(() => {
    const isListed = ({ question }: WrittenAt) => listed.some(({ wiki_id }) => wiki_id === question.wiki_id);
    for (const { question } of written.filter((one) => !isListed(one)))
      dispatch(findQuestion(question)).then(
        (now) => setUnlisted((others) => ({ ...others, [question.wiki_id]: now })),
        console.warn,
      );
  }, [dispatch, listed, written]);

  const gone: number[] = [];
  const shown = written.reduce((questions, { question, place }) => {
    const id = question.wiki_id;
    const index = questions.findIndex(({ wiki_id }) => wiki_id === id);
    const isKnown = index !== -1 || id in unlisted;
    const now = questions[index] ?? unlisted[id];
    const isGone = isKnown && hasGone(question, now);
    if (isGone) gone.push(id);
    const newest = isGone || !now ? question : now;
    return index === -1 ? questions.toSpliced(place, 0, newest) : questions.with(index, newest);
  }, listed);
  return { shown, keeper: { keep, gone }, letGo: () => setWritten([]) };
}

/** Keeps a question in sight for as long as a form is open at it; tells whether it has gone since. */
export function useKeepQuestion(question: WikiQuestion) {
  const { keep, gone } = use(KeepQuestion);
  // biome-ignore lint/correctness/useExhaustiveDependencies: as it was when the form opened
  useEffect(() => keep(question), []);
  return gone.includes(question.wiki_id);
}
