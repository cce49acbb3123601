/** What the rules look at. */
export interface BoardFacts {
  isAdmin: boolean;
  /** the acting person wrote the answer or the comment that it is about */
  isAuthor: boolean;
  /** the question has an answer */
  isAnswered: boolean;
}

/** Who may do what on the question board. The service holds to the same rules. */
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
