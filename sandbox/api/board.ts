/*
 * Runs a question board on which people ask, answer, comment and delete. Questions sit in
 * `instance.board.questions` in the order they were asked, each holding its own answer and
 * comments. A handler that works on an existing question first gets it from `findQuestion`, which
 * applies `maySee`, then passes `check`, and changes the data after that. Texts go through
 * `checkText` before they are stored. A new question or a first answer also sends messages, once
 * the record is in place.
 */
import { type BoardAction, mayOnBoard } from '../../src/learner/board/boardRights';
import { type Call, Created, type Family } from '../kit/family';
import { listOf } from '../kit/lists';
import { nothingFound, refuse } from '../kit/refusal';
import { type BoardComment, type BoardQuestion, sentQuestion, situationOf } from '../world/board';
import { memberOf } from '../world/environments';
import { sendAutomatic } from '../world/messages';
import { personIfAny } from '../world/people';
import { findEnvironment } from '../world/standings';
import { nextId } from '../world/world';

/**
 * `ask` gives this status to new questions, so they start out private; `putAnswer` can replace it
 * with the status sent along with the answer.
 */
const ONLY_ASKER = 2;
const MAX_LENGTH = 1500;

const isAdministrator = ({ person }: Call) => person.profile_adm_id === 1;

/** Private questions are visible to their author, to the person who answered, and to administrators. */
function maySee(call: Call, { status_id, user_question_id, user_answer_id }: BoardQuestion): boolean {
  // `user_answer_id` is undefined while there is no answer, so it matches nobody then.
  const { user_id } = call.person;
  return (
    status_id !== ONLY_ASKER || isAdministrator(call) || [user_question_id, user_answer_id].includes(user_id)
  );
}

/**
 * With `postsByCompetition=true`, the question's environment must equal the requested one.
 * Otherwise questions without an environment pass for everybody, and the others pass for members
 * of their environment.
 */
function isAskedHere({ instance, person, query }: Call, { competition_id }: BoardQuestion): boolean {
  if (query.get('postsByCompetition') === 'true')
    return String(competition_id) === query.get('competitionId');
  return competition_id === null || Boolean(memberOf(findEnvironment(instance, competition_id), person));
}

/**
 * Applies the optional filters of the list. A missing or empty parameter lets every question
 * through, while "0" is a non-empty text and does filter.
 */
function isWanted({ person, query }: Call, question: BoardQuestion): boolean {
  const wants = (name: string, value: number) => !query.get(name) || query.get(name) === String(value);
  // Without a keyword this is an empty text, which every text includes, so the search below then
  // accepts all questions.
  const keyWord = query.get('keyWord')?.trim().toLowerCase() ?? '';
  return (
    wants('typeId', question.type_id) &&
    wants('subjectId', question.subject_id) &&
    wants('situation', situationOf(question)) &&
    (query.get('displayOnlyUserWikis') !== 'true' || question.user_question_id === person.user_id) &&
    `${question.question}\n${question.answer ?? ''}`.toLowerCase().includes(keyWord)
  );
}

/** Lists questions, newest first. `skip` is a page number here; 0 and 1 both mean the first page. */
function listQuestions(call: Call) {
  const { instance, query } = call;
  // New questions are pushed to the end of the stored list, so reversing gives newest first.
  // `toReversed` works on a copy and leaves the stored order alone.
  const found = instance.board.questions
    .filter((question) => maySee(call, question) && isAskedHere(call, question) && isWanted(call, question))
    .toReversed();
  if (!found.length) throw nothingFound();
  const take = Number(query.get('take') ?? found.length);
  // With `take` 10 and `skip` 3, the page starts at (3 - 1) * 10 = 20. A missing `skip` becomes 0,
  // is raised to 1 and starts at 0.
  const start = (Math.max(1, Number(query.get('skip'))) - 1) * take;
  const results = found.slice(start, start + take).map((question) => sentQuestion(instance, question));
  // `count` covers all matching questions, not just this page, so a page past the end has no
  // results but still the full count.
  return { count: found.length, results };
}

/**
 * A question that the person may not see gives the same answer as one that doesn't exist. Ids are
 * compared as text because they come from paths, where they are text, as well as from request
 * bodies.
 */
function findQuestion(call: Call, id: unknown): BoardQuestion {
  const question = call.instance.board.questions.find(({ wiki_id }) => String(wiki_id) === String(id));
  if (!question || !maySee(call, question)) throw nothingFound();
  return question;
}

/**
 * Searches within one question, so a comment id of another question isn't found. Comments with a
 * false `status` are found too; `putComment` tests for that itself.
 */
function findComment({ wiki_comments }: BoardQuestion, id: unknown): BoardComment {
  const comment = wiki_comments.find(({ wiki_comment_id }) => String(wiki_comment_id) === String(id));
  if (!comment) throw nothingFound();
  return comment;
}

/** Refuses actions on the question board that the application wouldn't offer to this person. */
function check(call: Call, action: BoardAction, { answer }: BoardQuestion, authorId?: number) {
  // Callers that leave out `authorId` get false here, since undefined equals no user id.
  // `mayOnBoard` then decides from the administrator flag and the answered state.
  const isAuthor = authorId === call.person.user_id;
  // Null is what marks a question as unanswered. An answer must therefore be reset to null, not to
  // an empty text.
  if (!mayOnBoard(action, { isAdmin: isAdministrator(call), isAuthor, isAnswered: answer !== null }))
    throw refuse(403, 'Você não tem permissão para esta ação.');
}

/**
 * Returns the text as it was sent, without trimming. Surrounding spaces count towards the length:
 * 1500 characters pass and 1501 are refused, as is a text made of blanks.
 */
function checkText(text: string | undefined): string {
  if (!text?.trim() || text.length > MAX_LENGTH) throw refuse(400, 'O texto está vazio ou longo demais.');
  return text;
}

const now = ({ clock }: Call) => clock.now().toISOString();

/** Sends an e-mail to everybody responsible for the question's type or subject. */
function tellOfQuestion(
  { world, instance, person, clock }: Call,
  { type_id, subject_id, question }: BoardQuestion,
) {
  const type = instance.board.types.find(({ wiki_type_id }) => wiki_type_id === type_id);
  const subject = instance.board.subjects.find(({ wiki_subject_id }) => wiki_subject_id === subject_id);
  // Both fields can hold several addresses separated by semicolons. With "a; b" for the type and
  // "b" for the subject, this gives a, b and b.
  const addresses = `${type?.emails ?? ''};${subject?.emails ?? ''}`.split(';').map((one) => one.trim());
  // The set writes once to an address listed under both type and subject. Dropping empty entries
  // matters because two missing fields still leave ";", which splits into two empty texts.
  for (const address of new Set(addresses.filter(Boolean))) {
    sendAutomatic({ world, instance, now: clock.now() }, 'canal_direto_question_submitted', address, {
      '[AUTOR]': person.name,
      '[TIPO]': type?.name ?? '',
      '[ASSUNTO]': subject?.name ?? '',
      '[PERGUNTA]': question,
    });
  }
}

function tellOfAnswer(
  { world, instance, clock }: Call,
  { user_question_id, question }: BoardQuestion,
  answer: string,
) {
  const asker = personIfAny(instance, user_question_id);
  // The answer is already stored when this runs, so a missing asker just means that no message
  // goes out.
  if (!asker) return;
  const values = { '[PERGUNTA]': question, '[RESPOSTA]': answer };
  sendAutomatic({ world, instance, now: clock.now() }, 'canal_direto_answer_submitted', asker, values);
}

function ask(call: Call) {
  const { world, instance, person, body } = call;
  const { question, type_id, subject_id, competition_id, file } = body<BoardQuestion>();
  // The author, the status and the dates are set here and not taken from the request. A missing
  // environment becomes null because `isAskedHere` tests for exactly null. If `checkText` refuses
  // the question, nothing has been added to the board yet.
  const asked: BoardQuestion = {
    wiki_id: nextId(world),
    question: checkText(question),
    type_id,
    subject_id,
    status_id: ONLY_ASKER,
    competition_id: competition_id ?? null,
    user_question_id: person.user_id,
    file,
    answer: null,
    registration_date: now(call),
    last_update_date: now(call),
    wiki_comments: [],
  };
  instance.board.questions.push(asked);
  tellOfQuestion(call, asked);
  return new Created({ wiki_id: asked.wiki_id });
}

/**
 * Tells whether every file in one list separated by "|" is also in the other. "a" is part of
 * "a|b", "a|c" isn't, and an empty or missing list is part of anything.
 */
const isPartOf = (files = '', all = '') =>
  files.split('|').every((file) => !file || all.split('|').includes(file));

/** Answers a question, changes the answer, or removes a file from it. */
function putAnswer(call: Call) {
  const question = findQuestion(call, call.param('wikiId'));
  const { answer, status_id, file_answer } = call.body<BoardQuestion>();
  // The request carries the whole answer even if just a file was taken away. When answer and
  // status are unchanged and no file is new, the `removeFile` right is asked for instead of
  // `editAnswer`. Sending an unchanged answer counts as `removeFile` too.
  const isOnlyLess =
    answer === question.answer &&
    status_id === question.status_id &&
    isPartOf(file_answer, question.file_answer);
  const change = isOnlyLess ? 'removeFile' : 'editAnswer';
  // Must be read before `Object.assign` below fills in the answer; afterwards it would be false
  // every time and the asker would never be told.
  const isFirst = question.answer === null;
  // Compares with whoever answered before, because `user_answer_id` is overwritten further down.
  check(call, isFirst ? 'answer' : change, question, question.user_answer_id);
  const text = checkText(answer ?? '');
  // The person who saves becomes the answerer, also when changing somebody else's answer. Later
  // calls of `maySee` and `check` go by this id.
  Object.assign(question, {
    answer: text,
    status_id,
    file_answer,
    user_answer_id: call.person.user_id,
    last_update_date: now(call),
  });
  if (isFirst) tellOfAnswer(call, question, text);
}

function deleteAnswer(call: Call) {
  const question = findQuestion(call, call.param('wikiId'));
  check(call, 'deleteAnswer', question);
  // With the answer back at null, the next one counts as first again and the asker gets another
  // message. Clearing `user_answer_id` also ends the former answerer's view of a private question,
  // unless that person asked it or is an administrator.
  Object.assign(question, { answer: null, user_answer_id: undefined, file_answer: undefined });
}

function deleteQuestion(call: Call) {
  const question = findQuestion(call, call.param('wikiId'));
  check(call, 'deleteQuestion', question);
  const { board } = call.instance;
  // Comments are stored inside the question, so they disappear with it.
  board.questions = board.questions.filter((one) => one !== question);
}

function postComment(call: Call) {
  const { wiki_id, comment, parent_id, file_comment } = call.body<BoardComment>();
  const question = findQuestion(call, wiki_id);
  check(call, 'comment', question);
  const wiki_comment_id = nextId(call.world);
  // The whole object is built before `push` runs, so an unknown parent or a refused text leaves
  // the comments unchanged. Looking up the parent within this question keeps a reply from pointing
  // to a comment elsewhere.
  question.wiki_comments.push({
    wiki_comment_id,
    wiki_id: question.wiki_id,
    parent_id: parent_id ? findComment(question, parent_id).wiki_comment_id : null,
    comment: checkText(comment),
    status: true,
    file_comment,
    user_comment_id: call.person.user_id,
    last_update_date: now(call),
  });
  return new Created({ wiki_comment_id });
}

function putComment(call: Call) {
  const question = findQuestion(call, call.param('wikiId'));
  const comment = findComment(question, call.param('commentId'));
  // Deleted comments are still in the list with a false `status`; this makes them count as absent
  // for editing.
  if (!comment.status) throw nothingFound();
  check(call, 'editComment', question, comment.user_comment_id);
  const { comment: text, file_comment } = call.body<BoardComment>();
  Object.assign(comment, { comment: checkText(text), file_comment, last_update_date: now(call) });
}

function deleteComment(call: Call) {
  const question = findQuestion(call, call.query.get('wikiId'));
  check(call, 'deleteComment', question);
  // The comment is marked, not removed, so the `parent_id` of its replies still leads to an
  // existing record.
  findComment(question, call.query.get('commentsIds')).status = false;
}

/** Topics with their names in the requested language. */
const topicsIn = <Topic extends { name: string; languages: { language_id: string; text: string }[] }>(
  topics: Topic[],
  { query }: Call,
) =>
  listOf(
    topics.map((topic) => ({
      ...topic,
      name:
        topic.languages.find(({ language_id }) => language_id === query.get('languageId'))?.text ??
        topic.name,
    })),
  );

export const board: Family = {
  people: {
    'GET /api/:customerId/wikiTypes': (call) => topicsIn(call.instance.board.types, call),
    'GET /api/:customerId/wikiSubjects': (call) => topicsIn(call.instance.board.subjects, call),
    'GET /api/:customerId/wikis': listQuestions,
    'POST /api/:customerId/wikis/questions': ask,
    'PUT /api/:customerId/wikis/answers/:wikiId': putAnswer,
    'PUT /api/:customerId/wikis/deleteAnswer/:wikiId': deleteAnswer,
    'DELETE /api/:customerId/wikis/:wikiId': deleteQuestion,
    'POST /api/:customerId/wikiComments': postComment,
    'PUT /api/:customerId/wikiComments/wiki/:wikiId/comment/:commentId': putComment,
    'DELETE /api/:customerId/wikiComments/delete': deleteComment,
  },
};
