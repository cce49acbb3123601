import { createContext, use, useEffect, useState } from 'react';
import { useAppDispatch } from '~/core/store/store';
import { findQuestion, hasGone } from './findPost';
import type { WikiQuestion } from './questions';

/** A question at which somebody is writing, as it was when the form opened, with its index in the list. */
interface WrittenAt {
  question: WikiQuestion;
  place: number;
}

interface Keeper {
  /** Keeps a question in the list until the returned function is called. */
  keep: (question: WikiQuestion) => () => void;
  /** Ids of questions that were deleted, or whose answer was deleted, while a form was open. */
  gone: number[];
}

export const KeepQuestion = createContext<Keeper>({ keep: () => () => {}, gone: [] });

/** Adds questions with an open form to the list, even if the list no longer contains them. */
export function useWrittenAt(listed: WikiQuestion[]) {
  const dispatch = useAppDispatch();
  const [written, setWritten] = useState<WrittenAt[]>([]);
  /** Newest versions of questions missing from the list, by id; undefined for deleted ones. */
  const [unlisted, setUnlisted] = useState<Record<number, WikiQuestion | undefined>>({});

  function keep(question: WikiQuestion) {
    const own = { question, place: listed.indexOf(question) };
    setWritten((others) => [...others, own]);
    return () => setWritten((all) => all.filter((one) => one !== own));
  }

  // Questions can leave the list while people write: when they are answered, or when newer ones push them to
  // the next page.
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

/**
 * Keeps a question in the list while a form is open, and tells whether the question or its answer was deleted
 * since the form opened.
 */
export function useKeepQuestion(question: WikiQuestion) {
  const { keep, gone } = use(KeepQuestion);
  // biome-ignore lint/correctness/useExhaustiveDependencies: as it was when the form opened
  useEffect(() => keep(question), []);
  return gone.includes(question.wiki_id);
}
