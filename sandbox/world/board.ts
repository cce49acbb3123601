import type { Instance } from './instance';
import { findPerson } from './people';

/** The question board of a company. */
export interface Board {
  types: BoardType[];
  subjects: BoardSubject[];
  /** the oldest first */
  questions: BoardQuestion[];
}

interface Topic {
  name: string;
  /** the environment that it belongs to; null for all of them */
  competition_id: number | null;
  /** who is told of new questions, joined by ";" */
  emails: string;
  status: boolean;
  order: number;
  languages: { language_id: string; text: string }[];
}
export type BoardType = Topic & { wiki_type_id: number };
export type BoardSubject = Topic & { wiki_subject_id: number };

export interface BoardQuestion {
  wiki_id: number;
  question: string;
  type_id: number;
  subject_id: number;
  /** 2 for the asker alone, 3 for all */
  status_id: number;
  competition_id: number | null;
  user_question_id: number;
  /** addresses of files, joined by "|" */
  file?: string;
  /** null while there is none */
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
  /** the comment that it replies to */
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

/** A question as it travels, with what is told of the people in it. */
export function sentQuestion(instance: Instance, question: BoardQuestion) {
  const authorOf = (id: number) => {
    const { user_id, name, profile_adm_id } = findPerson(instance, id);
    return { user_id, name, profile_adm_id };
  };
  const { name, email, groups } = findPerson(instance, question.user_question_id);
  return {
    ...question,
    situation: situationOf(question),
    user_question: { name, email, groups: groups.map(({ description }) => ({ name: description })) },
    user_answer: question.user_answer_id ? authorOf(question.user_answer_id) : null,
    wiki_comments: question.wiki_comments.map((comment) => ({
      ...comment,
      user_comment: authorOf(comment.user_comment_id),
    })),
  };
}
