/*
 * Turns what people write or remove on the question board into requests to the service. New files
 * are stored first, and their addresses are joined into one text that goes out with the request.
 * `save` then sends it, together with the texts to show on failure. For new questions, first
 * answers and new comments it also gets a trace, which can find out whether an attempt was stored
 * although its reply was lost.
 */
import { type SaveNotices, save } from '~/core/requests/saves';
import type { Trace } from '~/core/requests/sendOnce';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { joinFiles, splitFiles, storeFiles } from './attachedFiles';
import { changeOf, traceAnswer, traceComment, traceQuestion } from './findPost';
import { VISIBILITY, type Visibility, type WikiComment, type WikiQuestion } from './questions';

/**
 * Comments on an answer add the question's id to their folder, whereas replies and edited comments
 * use it as it is.
 */
const FOLDERS = {
  question: 'canaldireto/pergunta',
  answer: 'canaldireto/resposta',
  comment: 'canaldireto/comentario',
};

/** Texts for failed changes. The typed text stays in its form. */
const NOT_SENT: SaveNotices = { errorKey: 'vyx.board.notsent', goneKey: 'vyx.board.gone' };

/**
 * `files` holds newly attached files only. Those stored earlier are addresses in the question or
 * comment.
 */
interface Written {
  text: string;
  files: File[];
}

interface Asked extends Written {
  /**
   * Ids come as texts from the form and are converted when sending. An empty text would become 0,
   * so the form has to insist on a choice.
   */
  typeId: string;
  subjectId: string;
  /** Null for a question to the whole company. */
  competitionId: number | null;
}

/** Stores the files first, so that no question refers to a file that failed. */
export const askQuestion =
  ({ text, files, typeId, subjectId, competitionId }: Asked): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerId, userId } = selectIdentity(getState());
    const addresses = await dispatch(storeFiles(FOLDERS.question, files));
    // Keeps the exact text, because an unanswered request is later matched by comparing it with
    // the stored questions.
    const trace = traceQuestion(text, getState());
    const data = {
      competition_id: competitionId,
      error: false,
      question: text,
      subject_id: Number(subjectId),
      type_id: Number(typeId),
      user_question_id: Number(userId),
      status_id: VISIBILITY.ASKER,
      file: joinFiles(addresses),
    };
    const notices = { ...NOT_SENT, isCreation: true, successKey: 'vyx.board.questionsent', trace };
    await dispatch(save({ url: `/${customerId}/wikis/questions`, method: 'post', data }, notices));
  };

type AnswerFields = Pick<WikiQuestion, 'answer' | 'status_id'> & { file_answer?: string };

/**
 * Shared by saving an answer and removing one of its files. `fields` carries text, visibility and
 * files together, so a caller that changes one has to pass the present values of the others.
 */
const putAnswer =
  (question: WikiQuestion, fields: AnswerFields, trace?: Trace): AppThunk<Promise<unknown>> =>
  (dispatch, getState) => {
    const { wiki_id, situation } = question;
    const { customerId, userId } = selectIdentity(getState());
    const data = { user_answer_id: userId, situation_id: situation, ...fields };
    const url = `/${customerId}/wikis/answers/${wiki_id}`;
    // If the service refuses, `changeOf` looks the question up again to tell people that it was
    // deleted or answered meanwhile.
    const notices = { ...NOT_SENT, trace, explain: changeOf(question) };
    return dispatch(save({ url, method: 'put', data }, notices));
  };

/** Answers a question or changes its answer. New files are added to the existing ones. */
export const saveAnswer =
  (
    question: WikiQuestion,
    { text, files, visibility }: Written & { visibility: Visibility },
  ): AppThunk<Promise<unknown>> =>
  async (dispatch) => {
    const added = await dispatch(storeFiles(FOLDERS.answer, files));
    // Old addresses stay in front, so their positions don't shift: "a|b" with a new file c becomes
    // "a|b|c".
    const file_answer = joinFiles([...splitFiles(question.file_answer), ...added]);
    // Finds out whether a first answer was already stored by an earlier try. Saving a changed answer twice
    // does no harm.
    const trace = question.answer === null ? traceAnswer(question, text) : undefined;
    return dispatch(putAnswer(question, { answer: text, status_id: visibility, file_answer }, trace));
  };

/** Removes a file from the answer, but not from the file store. */
export const removeAnswerFile = (question: WikiQuestion, place: number) =>
  putAnswer(question, {
    answer: question.answer,
    status_id: question.status_id ?? VISIBILITY.ASKER,
    file_answer: joinFiles(splitFiles(question.file_answer).toSpliced(place, 1)),
  });

/**
 * Sends a comment on the answer if `parent_id` is missing, otherwise a reply.
 */
const postComment =
  (
    question: WikiQuestion,
    fields: { comment: string; wiki_comment_id?: null; parent_id?: number; file_comment?: string },
  ): AppThunk<Promise<unknown>> =>
  (dispatch, getState) => {
    const { customerId, userId } = selectIdentity(getState());
    const data = { wiki_id: question.wiki_id, ...fields, status: true, user_comment_id: userId };
    const url = `/${customerId}/wikiComments`;
    // The trace compares parents strictly, and stored comments on the answer have null there, so a
    // missing parent must become null. The cast hides that this trace remembers a list of ids.
    const trace = traceComment(question, fields.comment, fields.parent_id ?? null) as Trace;
    const notices = { ...NOT_SENT, trace, explain: changeOf(question) };
    return dispatch(save({ url, method: 'post', data }, notices));
  };

/**
 * The comment's parent, status and author are sent back as the board knows them; only text and
 * files come from `changes`.
 */
const putComment =
  (comment: WikiComment, changes: { comment: string; file_comment?: string }): AppThunk<Promise<unknown>> =>
  (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const { wiki_id, wiki_comment_id, parent_id, status, user_comment_id } = comment;
    const data = { wiki_id, wiki_comment_id, parent_id, status, user_comment_id, ...changes };
    const url = `/${customerId}/wikiComments/wiki/${wiki_id}/comment/${wiki_comment_id}`;
    // Replaces the general text for deleted posts, because here the text can still be sent as a
    // new comment.
    return dispatch(save({ url, method: 'put', data }, { ...NOT_SENT, goneKey: 'vyx.ui.commentgone' }));
  };

export const commentOnAnswer =
  (question: WikiQuestion, { text, files }: Written): AppThunk<Promise<unknown>> =>
  async (dispatch) => {
    const addresses = await dispatch(storeFiles(`${FOLDERS.comment}${question.wiki_id}`, files));
    return dispatch(postComment(question, { comment: text, file_comment: joinFiles(addresses) }));
  };

export const replyToComment =
  (
    question: WikiQuestion,
    { wiki_comment_id: parent_id }: WikiComment,
    { text, files }: Written,
  ): AppThunk<Promise<unknown>> =>
  async (dispatch) => {
    const file_comment = joinFiles(await dispatch(storeFiles(FOLDERS.comment, files)));
    // The service requires the field `wiki_comment_id`, although a new reply has no id yet.
    return dispatch(postComment(question, { comment: text, wiki_comment_id: null, parent_id, file_comment }));
  };

/**
 * Files can only be added here. Removing one is a separate request through `removeCommentFile`.
 */
export const editComment =
  (comment: WikiComment, { text, files }: Written): AppThunk<Promise<unknown>> =>
  async (dispatch) => {
    const added = await dispatch(storeFiles(FOLDERS.comment, files));
    const file_comment = joinFiles([...splitFiles(comment.file_comment), ...added]);
    return dispatch(putComment(comment, { comment: text, file_comment }));
  };

/**
 * `place` counts from 0: place 1 of "a|b|c" leaves "a|c". Going by position instead of name keeps
 * files with equal names apart. `toSpliced` returns a new list.
 */
export const removeCommentFile = (comment: WikiComment, place: number) =>
  putComment(comment, {
    comment: comment.comment,
    file_comment: joinFiles(splitFiles(comment.file_comment).toSpliced(place, 1)),
  });

/**
 * `request` is spread last, so a caller can replace the method or add parameters.
 */
const remove =
  (path: string, request: Partial<Parameters<typeof save>[0]> = {}): AppThunk<Promise<unknown>> =>
  (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    return dispatch(
      save({ url: `/${customerId}/${path}`, method: 'delete', ...request }, { isRemoval: true }),
    );
  };

export const deleteQuestion = ({ wiki_id }: WikiQuestion) => remove(`wikis/${wiki_id}`);

/**
 * Uses `put` because the question itself remains and can be answered again.
 */
export const deleteAnswer = ({ wiki_id }: WikiQuestion) =>
  remove(`wikis/deleteAnswer/${wiki_id}`, { method: 'put' });

/**
 * The ids travel as parameters, not in the path as for questions.
 */
export const deleteComment = ({ wiki_id, wiki_comment_id }: WikiComment) =>
  remove('wikiComments/delete', { params: { wikiId: wiki_id, commentsIds: wiki_comment_id } });
