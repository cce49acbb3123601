import { pick } from 'es-toolkit';
import type { Instance } from './instance';
import { personIfAny } from './people';

export interface Board {
  types: BoardType[];
  subjects: BoardSubject[];
  /** Oldest first. */
  questions: BoardQuestion[];
}

interface Topic {
  name: string;
  /** Environment of the topic; null for all environments. */
  competition_id: number | null;
  /** E-mail addresses that get a message about each new question, separated by ";". */
  emails: string;
  status: boolean;
  order: number;
  languages: { language_id: string; text: string }[];
}
type BoardType = Topic & { wiki_type_id: number };
type BoardSubject = Topic & { wiki_subject_id: number };

export interface BoardQuestion {
  wiki_id: number;
  question: string;
  type_id: number;
  subject_id: number;
  /** Readers of the question: 2 its author, 3 everybody. */
  status_id: number;
  competition_id: number | null;
  user_question_id: number;
  /** Addresses of files, separated by "|". */
  file?: string;
  /** Null for an unanswered question. */
  answer: string | null;
  user_answer_id?: number;
  file_answer?: string;
  registration_date: string;
  last_update_date: string;
  wiki_comments: BoardComment[];
}

export interface BoardComment {
  wiki_comment_id: number;
  wiki_id: number;
  /** The comment to which this one replies. */
  parent_id: number | null;
  comment: string;
  status: boolean;
  file_comment?: string;
  user_comment_id: number;
  last_update_date: string;
}

export const emptyBoard = (): Board => ({ types: [], subjects: [], questions: [] });

const PENDING = 1;
const ANSWERED = 2;

export const situationOf = ({ answer }: BoardQuestion) => (answer === null ? PENDING : ANSWERED);

/**
 * A question from the question board, with the names of its author and of the people who answered. People who
 * have been deleted for good have no name.
 */
export function sentQuestion(instance: Instance, question: BoardQuestion) {
  const authorOf = (id: number | undefined) => {
    const author = id === undefined ? undefined : personIfAny(instance, id);
    return author ? pick(author, ['user_id', 'name', 'profile_adm_id']) : null;
  };
  const asker = personIfAny(instance, question.user_question_id);
  return {
    ...question,
    situation: situationOf(question),
    user_question: asker
      ? {
          name: asker.name,
          email: asker.email,
          groups: asker.groups.map(({ description }) => ({ name: description })),
        }
      : null,
    user_answer: authorOf(question.user_answer_id),
    wiki_comments: question.wiki_comments.map((comment) => ({
      ...comment,
      user_comment: authorOf(comment.user_comment_id),
    })),
  };
}
