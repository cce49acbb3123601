import { subHours } from 'date-fns';
import { sumBy } from 'es-toolkit';
import type { Board, BoardQuestion } from '../world/board';

interface Said {
  by: number;
  text: string;
  /** Addresses separated by "|". */
  files?: string;
}

interface DemoComment extends Said {
  replies?: DemoComment[];
}

export interface DemoQuestion extends Said {
  daysAgo: number;
  type: number;
  subject: number;
  /** Visible only to the author and to administrators. */
  isPrivate?: boolean;
  /**
   * Id of the environment in which the question was asked. Missing for questions outside of any environment.
   */
  environment?: number;
  answer?: Said;
  comments?: DemoComment[];
}

/** Portuguese, English, Spanish. */
type Names = [string, string, string];

const topic = ([pt, en, es]: Names, order: number, competition_id: number | null) => ({
  name: pt,
  competition_id,
  emails: '',
  status: true,
  order,
  languages: [
    { language_id: 'pt-BR', text: pt },
    { language_id: 'en-US', text: en },
    { language_id: 'es-ES', text: es },
  ],
});

const countOf = (comments: DemoComment[] = []): number =>
  sumBy(comments, ({ replies }) => 1 + countOf(replies));

interface DemoBoard {
  types: Names[];
  /** Subjects without `environment` are offered in all environments. */
  subjects: { names: Names; environment?: number }[];
  /** Questions that people have asked, oldest first. */
  questions: DemoQuestion[];
}

/** Creates a question board, on which people ask questions and comment on the answers. */
export function demoBoard({ types, subjects, questions }: DemoBoard, now: Date): Board {
  let lastCommentId = 0;

  function questionFrom(demo: DemoQuestion, index: number): BoardQuestion {
    const wiki_id = index + 1;
    const hoursAgo = demo.daysAgo * 24;
    /** Hours between two comments on a question: one, or less if the question is recent. */
    const step = Math.min(1, hoursAgo / (countOf(demo.comments) + 2));
    let said = 0;
    const nextMoment = () => subHours(now, hoursAgo - ++said * step).toISOString();
    const question: BoardQuestion = {
      wiki_id,
      question: demo.text,
      type_id: demo.type,
      subject_id: demo.subject,
      status_id: demo.isPrivate ? 2 : 3,
      competition_id: demo.environment ?? null,
      user_question_id: demo.by,
      file: demo.files,
      answer: demo.answer?.text ?? null,
      user_answer_id: demo.answer?.by,
      file_answer: demo.answer?.files,
      registration_date: subHours(now, hoursAgo).toISOString(),
      last_update_date: nextMoment(),
      wiki_comments: [],
    };
    const add = (comments: DemoComment[] = [], parent_id: number | null = null) => {
      for (const { by, text, files, replies } of comments) {
        const wiki_comment_id = ++lastCommentId;
        question.wiki_comments.push({
          wiki_comment_id,
          wiki_id,
          parent_id,
          comment: text,
          status: true,
          file_comment: files,
          user_comment_id: by,
          last_update_date: nextMoment(),
        });
        add(replies, wiki_comment_id);
      }
    };
    add(demo.comments);
    return question;
  }

  return {
    types: types.map((names, index) => ({ ...topic(names, index + 1, null), wiki_type_id: index + 1 })),
    subjects: subjects.map(({ names, environment = null }, index) => ({
      ...topic(names, index + 1, environment),
      wiki_subject_id: index + 1,
    })),
    questions: questions.map(questionFrom),
  };
}
