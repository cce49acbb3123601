/** Facts that decide what a person may do with a post on the question board. */
interface BoardFacts {
  isAdmin: boolean;
  /** True if the person wrote the answer or comment. */
  isAuthor: boolean;
  isAnswered: boolean;
}

/** Rights on the question board. The service enforces the same rules. */
const RULES = {
  deleteQuestion: ({ isAdmin }: BoardFacts) => isAdmin,
  answer: ({ isAnswered }: BoardFacts) => !isAnswered,
  editAnswer: ({ isAdmin, isAuthor }: BoardFacts) => isAdmin && isAuthor,
  deleteAnswer: ({ isAdmin }: BoardFacts) => isAdmin,
  comment: ({ isAnswered }: BoardFacts) => isAnswered,
  editComment: ({ isAuthor }: BoardFacts) => isAuthor,
  deleteComment: ({ isAdmin }: BoardFacts) => isAdmin,
  removeFile: ({ isAuthor }: BoardFacts) => isAuthor,
};

export type BoardAction = keyof typeof RULES;

export const mayOnBoard = (action: BoardAction, facts: BoardFacts) => RULES[action](facts);
