import { apiRequest } from '~/core/http/httpClients';
import { handleRequestError, handleSaveResponse, type SaveNotices, save } from '~/core/http/saves';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { joinFiles, splitFiles, storeFiles } from './attachments';
import { VISIBILITY, type Visibility, type WikiComment, type WikiQuestion } from './questions';

const FOLDERS = {
  question: 'canaldireto/pergunta',
  answer: 'canaldireto/resposta',
  comment: 'canaldireto/comentario',
};

/** What is typed stays where it is when one of these fails. */
const NOT_SENT: SaveNotices = { errorKey: 'vyx.board.notsent' };

interface Written {
  text: string;
  files: File[];
}

interface Asked extends Written {
  typeId: string;
  subjectId: string;
  /** null for a question to everybody in the company */
  competitionId: number | null;
}

/** Sends a question with its files. Files go first, so that no record names one that never arrived. */
export const askQuestion =
  ({ text, files, typeId, subjectId, competitionId }: Asked): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerId, userId } = selectIdentity(getState());
    const addresses = await dispatch(storeFiles(FOLDERS.question, files));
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
    const request = {
      url: `/${customerId}/wikis/questions`,
      method: 'post',
      data,
    } as const;
    const response = await apiRequest(request, getState).catch((error) =>
      handleRequestError(error, dispatch, NOT_SENT.errorKey),
    );
    // Only a question that was created is there.
    await handleSaveResponse(response.status === 201 ? response : undefined, dispatch, {
      ...NOT_SENT,
      successKey: 'vyx.board.questionsent',
    });
  };

type AnswerFields = Pick<WikiQuestion, 'answer' | 'status_id'> & { file_answer?: string };

const putAnswer =
  ({ wiki_id, situation }: WikiQuestion, fields: AnswerFields): AppThunk<Promise<unknown>> =>
  (dispatch, getState) => {
    const { customerId, userId } = selectIdentity(getState());
    const data = { user_answer_id: userId, situation_id: situation, ...fields };
    const url = `/${customerId}/wikis/answers/${wiki_id}`;
    return dispatch(save({ url, method: 'put', data }, NOT_SENT));
  };

/** Answers a question, or changes its answer; new files stand beside those that it has. */
export const saveAnswer =
  (
    question: WikiQuestion,
    { text, files, visibility }: Written & { visibility: Visibility },
  ): AppThunk<Promise<unknown>> =>
  async (dispatch) => {
    const added = await dispatch(storeFiles(FOLDERS.answer, files));
    const file_answer = joinFiles([...splitFiles(question.file_answer), ...added]);
    return dispatch(putAnswer(question, { answer: text, status_id: visibility, file_answer }));
  };

/** Takes one file from the answer; it stays in the file store. */
export const removeAnswerFile = (question: WikiQuestion, place: number) =>
  putAnswer(question, {
    answer: question.answer,
    status_id: question.status_id ?? VISIBILITY.ASKER,
    file_answer: joinFiles(splitFiles(question.file_answer).toSpliced(place, 1)),
  });

type CommentFields = Pick<WikiComment, 'wiki_id' | 'comment'> &
  Partial<Pick<WikiComment, 'parent_id' | 'user_comment_id'>> & { file_comment?: string };

const postComment =
  (fields: CommentFields): AppThunk<Promise<unknown>> =>
  (dispatch, getState) => {
    const { customerId, userId } = selectIdentity(getState());
    const data = { ...fields, status: true, user_comment_id: userId };
    const url = `/${customerId}/wikiComments`;
    return dispatch(save({ url, method: 'post', data }, NOT_SENT));
  };

const putComment =
  (
    comment: WikiComment,
    changes: Pick<CommentFields, 'comment' | 'file_comment'>,
  ): AppThunk<Promise<unknown>> =>
  (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const { wiki_id, wiki_comment_id, parent_id, status, user_comment_id } = comment;
    const data = { wiki_id, wiki_comment_id, parent_id, status, user_comment_id, ...changes };
    const url = `/${customerId}/wikiComments/wiki/${wiki_id}/comment/${wiki_comment_id}`;
    return dispatch(save({ url, method: 'put', data }, NOT_SENT));
  };

export const commentOnAnswer =
  ({ wiki_id }: WikiQuestion, { text, files }: Written): AppThunk<Promise<unknown>> =>
  async (dispatch) => {
    const addresses = await dispatch(storeFiles(`${FOLDERS.comment}${wiki_id}`, files));
    return dispatch(postComment({ wiki_id, comment: text, file_comment: joinFiles(addresses) }));
  };

export const replyToComment =
  ({ wiki_id, wiki_comment_id }: WikiComment, { text, files }: Written): AppThunk<Promise<unknown>> =>
  async (dispatch) => {
    const file_comment = joinFiles(await dispatch(storeFiles(FOLDERS.comment, files)));
    return dispatch(postComment({ wiki_id, comment: text, parent_id: wiki_comment_id, file_comment }));
  };

export const editComment =
  (comment: WikiComment, { text, files }: Written): AppThunk<Promise<unknown>> =>
  async (dispatch) => {
    const added = await dispatch(storeFiles(FOLDERS.comment, files));
    const file_comment = joinFiles([...splitFiles(comment.file_comment), ...added]);
    return dispatch(putComment(comment, { comment: text, file_comment }));
  };

export const removeCommentFile = (comment: WikiComment, place: number) =>
  putComment(comment, {
    comment: comment.comment,
    file_comment: joinFiles(splitFiles(comment.file_comment).toSpliced(place, 1)),
  });

const remove =
  (path: string, request: Partial<Parameters<typeof save>[0]> = {}): AppThunk<Promise<unknown>> =>
  (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    return dispatch(save({ url: `/${customerId}/${path}`, method: 'delete', ...request }));
  };

export const deleteQuestion = ({ wiki_id }: WikiQuestion) => remove(`wikis/${wiki_id}`);

export const deleteAnswer = ({ wiki_id }: WikiQuestion) =>
  remove(`wikis/deleteAnswer/${wiki_id}`, { method: 'put' });

export const deleteComment = ({ wiki_id, wiki_comment_id }: WikiComment) =>
  remove('wikiComments/delete', { params: { wikiId: wiki_id, commentsIds: wiki_comment_id } });
