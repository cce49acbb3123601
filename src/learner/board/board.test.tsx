/*
 * Drives the question board like a person at the screen, against a sandboxed service, and checks
 * both the visible result and the records the service keeps. A test gets a fresh `world`, calls
 * `openBoard` to sign somebody in and set `user`, and then works through the small helpers, which
 * read these shared variables when they are called. Changing a sandbox record directly plays the
 * part of another person who acts at the same time, because the open board learns of it only with
 * its next request. Faults are added just before the step whose request they should hit.
 */
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { loadInstanceSettings } from '~/core/instance/loads';
import { loadUser } from '~/core/user/user';
import { removePeople } from '../../../sandbox/world/removePeople';
import { barriers } from '../../../tests/drawInApp';
import { openScreens } from '../../../tests/openScreens';
import { startWorld } from '../../../tests/world';
import { Competition } from '../Competition';
// The environment's screen loads this file only when the board opens. Importing it here spares the tests the
// wait.
import './DirectChannel';

/** A question answered by Marina, with a comment by Ana. */
const ESPRESSO = 'Por que meu espresso sai em quinze segundos com a mesma receita de ontem?';
/**
 * Ids of the logins that `openBoard` accepts. A test with another login needs an entry here first,
 * because the lookup there hides a missing one from the type checker.
 */
const IDS: Record<string, number> = { ana: 101, marina: 102, nara: 113 };

let world: Awaited<ReturnType<typeof startWorld>>;
/**
 * Set by `openBoard` and not by `beforeEach`, so `press` and `confirm` work only after the board
 * was opened.
 */
let user: Awaited<ReturnType<typeof openScreens>>['user'];
beforeEach(async () => {
  world = await startWorld();
});
// The tests share one `localStorage`, so drafts or settings kept there would otherwise reach the
// next test. Returning the result lets Vitest wait for the world to close.
afterEach(() => {
  localStorage.clear();
  return world.close();
});

/**
 * Looked up again with each call, because a test may replace the array of questions, and one kept
 * from earlier would be out of date.
 */
const board = () => world.sandbox.world.instances[0]!.board;
/**
 * Gives the sandbox's own record of the first question that contains the text, so assigning to its
 * fields changes what the service answers next.
 */
const recordOf = (text: string) => board().questions.find(({ question }) => question.includes(text))!;

/**
 * Opens the board of one environment as the given person and returns the router, for tests that
 * move between pages. It waits for a first question, so it cannot open a board that is meant to be
 * empty.
 */
async function openBoard(login: string, competitionId = 201) {
  const routes = [
    { path: '/competition/:competitionId/directchannel', element: <Competition main="directchannel" /> },
    { path: '/elsewhere', element: null },
  ];
  const addresses = [`/competition/${competitionId}/directchannel`];
  const opened = await openScreens({ world, routes, addresses, login });
  user = opened.user;
  await world.store.dispatch(loadUser('aurora', IDS[login]!));
  await world.store.dispatch(loadInstanceSettings('aurora'));
  await waitFor(() => expect(questions().length).toBeGreaterThan(0));
  return opened.router;
}

/**
 * Queries the document anew each time, which makes it usable inside `waitFor`.
 */
const questions = () => Array.from(document.querySelectorAll<HTMLElement>('.DirectChannelQuestion'));
/**
 * The queries are bound to the element found now, not to the text. Tests that go on using a card
 * after the list was loaded again therefore depend on React keeping that element.
 */
const card = async (text: string) =>
  within((await screen.findByText(text)).closest<HTMLElement>('.DirectChannelQuestion')!);
/**
 * Waits for the button, and fails if several in this place match. A name must therefore be precise
 * enough for one button, or the place small enough.
 */
const press = async (place: Pick<ReturnType<typeof within>, 'findByRole'>, name: string | RegExp) =>
  user.click(await place.findByRole('button', { name }));
const confirm = async () => press(within(await screen.findByRole('dialog')), 'Confirmar');
const notices = () => world.store.getState().ui.notifications.map(({ message }) => message);
/**
 * A text given as the name must match completely, so 1 does not also find a button named 10.
 */
const page = (number: number) => screen.getByRole('button', { name: String(number) });

test('the pages of the question board match their bar, and another filter starts on the first page', async () => {
  const router = await openBoard('marina');
  // The filter offers the same word as an option. The selector counts only the labels on the
  // cards.
  const pending = () => screen.queryAllByText('Pendente', { selector: 'span' });
  // Half of the first page is pending, so the zero expected below can only come from the filter.
  expect([questions().length, pending().length]).toEqual([10, 5]);
  await user.selectOptions(screen.getByLabelText('Situação'), 'Respondida');
  await waitFor(() => expect(pending()).toEqual([]));
  await user.click(page(2));
  await screen.findByText(/sai da torra um minuto antes/);
  expect([questions().length, pending().length]).toEqual([10, 0]);
  // Filters and page are the same after a visit to another page.
  await router.navigate('/elsewhere');
  await router.navigate(-1);
  await screen.findByText(/sai da torra um minuto antes/);
  expect(screen.getByLabelText('Situação')).toHaveProperty('selectedOptions.0.textContent', 'Respondida');

  // The second page is still chosen here. A single match fits on the first page only, so seeing it
  // proves that a new filter also resets the page.
  await user.type(screen.getByRole('searchbox'), 'CHUVA{Enter}');
  await waitFor(() => expect(questions()).toHaveLength(1));
  await user.click(screen.getByLabelText('Exibir somente minhas perguntas'));
  await user.click(await screen.findByRole('button', { name: 'Limpar filtros' }));
  // Ten cards mean that situation, search text and the limit to own questions are all cleared, as
  // the search alone left one.
  await waitFor(() => expect(questions()).toHaveLength(10));
  expect(page(1).getAttribute('aria-current')).toBe('page');
  // The page contains two menus with one name, of which people see only one, depending on the width of the
  // screen.
  expect((await barriers()).filter((barrier) => !barrier.startsWith('landmark-unique'))).toEqual([]);
});

test('an environment with questions of its own shows no others, and stores new ones as its own', async () => {
  // Removes the person's language, because people without one must be able to ask, too.
  Object.assign(world.sandbox.world.instances[0]!.people[0]!, { language_id: null });
  await openBoard('ana', 202);
  expect(screen.queryByText('A moagem muda em dia de chuva?')).toBeNull();
  await user.type(screen.getByLabelText('O que você quer perguntar?'), 'Onde ficam os guardanapos?');
  await press(screen, 'Enviar');
  const form = within(screen.getByRole('region', { name: 'Faça sua pergunta' }));
  // One message for the type and one for the subject. The focus then has to be on the first of the
  // two, so that people can correct it at once.
  expect(form.getAllByText('Campo obrigatório')).toHaveLength(2);
  expect(document.activeElement).toBe(form.getByLabelText('Tipo'));

  await user.selectOptions(form.getByLabelText('Tipo'), 'Dúvida');
  await user.selectOptions(form.getByLabelText('Assunto'), 'Na loja');
  await press(form, 'Enviar');
  await screen.findByText('Onde ficam os guardanapos?', { selector: 'h2' });
  // The status 2 is `VISIBILITY.ASKER`: a new question starts out visible to its asker only. The
  // 202 shows that it was stored for this environment, not for all.
  expect(recordOf('guardanapos')).toMatchObject({ competition_id: 202, status_id: 2, user_question_id: 101 });
});

test('without types and subjects nobody can ask, and administrators are led to where they add some', async () => {
  // Emptied before the board opens, so that its first load of types and subjects already finds
  // none.
  Object.assign(board(), { types: [], subjects: [] });
  const router = await openBoard('marina');
  await screen.findByText(/^Ainda não dá para perguntar aqui/);
  // The state is announced through `aria-disabled`, so a check of the `disabled` property would
  // not notice it.
  expect(screen.getByRole('button', { name: 'Enviar' }).getAttribute('aria-disabled')).toBe('true');
  await press(screen, 'Definir tipos e assuntos');
  expect(router.state.location.search).toBe('?editor=wiki/edit&competitionId=201');
});

test('a question that could not be sent is in the form again, with its file, type and subject', async () => {
  const router = await openBoard('ana');
  const form = within(screen.getByRole('region', { name: 'Faça sua pergunta' }));
  await user.type(form.getByRole('textbox'), 'Como limpo o moinho?');
  await user.upload(form.getByLabelText('Anexar arquivos'), new File(['x'], 'moinho.png'));
  await user.selectOptions(form.getByLabelText('Tipo'), 'Dúvida');
  await user.selectOptions(form.getByLabelText('Assunto'), 'Preparo');
  // Hits only the request that creates the question. `askQuestion` stores the file before that, so
  // the upload itself succeeds. The second attempt below gets through without the fault being
  // removed, so the test relies on a fault being used up by one request.
  world.sandbox.faults.add({ on: 'POST /api/*/wikis/questions', status: 500 });
  await press(form, 'Enviar');
  await waitFor(() => expect(world.store.getState().ui.notifications).toHaveLength(1));

  // The draft belongs to the environment in which it was written: it must be gone in 202 and back
  // in 201.
  await act(() => router.navigate('/competition/202/directchannel'));
  await waitFor(() => expect(screen.queryByText('moinho.png')).toBeNull());
  await act(() => router.navigate('/competition/201/directchannel'));
  await screen.findByText('moinho.png');
  // Nothing is chosen again before sending. If type or subject had been lost, the required fields
  // would stop the form and no question would appear.
  await press(screen, 'Enviar');
  await screen.findByText('Como limpo o moinho?', { selector: 'h2' });
  expect(recordOf('Como limpo').file).toContain('moinho');
});

test('what a deleted person has written stays, without a name', async () => {
  const { world: data } = world.sandbox;
  // Done before the board opens, so its first load already gets records without their author. The
  // comment's text must still be there.
  removePeople(data, data.instances[0]!, [IDS.ana!]);
  await openBoard('marina');
  const discussed = await card(ESPRESSO);
  expect(discussed.queryByText(/Ana Ribeiro/)).toBeNull();
  await discussed.findByText('Vinte e sete segundos. Doce de novo!');
});

test('after a failure the questions can be loaded again, and those shown before stay', async () => {
  await openBoard('ana');
  // Added after the first load, so it hits the one that the changed filter starts.
  world.sandbox.faults.add({ on: 'GET /api/*/wikis', status: 500 });
  await user.selectOptions(screen.getByLabelText('Situação'), 'Pendente');
  await press(within(await screen.findByRole('alert')), 'Tentar de novo');
  // Cards of answered questions disappear only once the filtered list has arrived, which makes
  // this the sign that the retry worked.
  await waitFor(() => expect(screen.queryByText('Respondida', { selector: 'span' })).toBeNull());
  expect(questions().length).toBeGreaterThan(2);
});

test('a typed reply stays while another question changes, and when its comment is deleted', async () => {
  await openBoard('marina');
  const discussed = await card(ESPRESSO);
  // The button's name holds the author and the text of the comment, which tells it apart from the
  // button for replying to the answer.
  await press(discussed, 'Responder: Ana Ribeiro, Vinte e sete segundos. Doce de novo!');
  await user.type(discussed.getByRole('textbox'), 'De nada!');
  // Deletes the comment behind the open board's back. The board finds out when the deletion of
  // another question below makes it load the list again.
  recordOf('quinze segundos').wiki_comments[0]!.status = false;

  const open = await card('Which of our coffees has the least caffeine, apart from the decaf?');
  await press(open, /^Responder/);
  await user.type(open.getByRole('textbox'), 'The dark roast.');

  const first = await card('Existe uma receita da casa para o café gelado de dois litros?');
  await press(first, /^Excluir/);
  // The first confirmation fails and the dialog stays open, so the second `confirm` needs no new
  // press of the delete button. Waiting for the notification in between keeps the two attempts
  // apart.
  world.sandbox.faults.add({ on: 'DELETE /api/*/wikis/*', status: 500 });
  await confirm();
  await waitFor(() => expect(world.store.getState().ui.notifications).toHaveLength(1));
  await confirm();
  await waitFor(() => expect(screen.queryByText(/café gelado de dois litros/)).toBeNull());
  expect(open.getByRole('textbox')).toHaveProperty('value', 'The dark roast.');

  // `getByText` throws if the text is missing, so this line is a check although its result is
  // unused.
  discussed.getByText(/foi excluído enquanto você escrevia/);
  await press(discussed, 'Salvar');
  await discussed.findByText('De nada!', { selector: 'p' });
  // The reply has lost the comment it belonged to, so it is stored as a comment on the answer
  // itself.
  expect(recordOf('quinze segundos').wiki_comments.at(-1)).toMatchObject({ parent_id: null });
});

test('a change to a comment that was deleted meanwhile can be sent as a new comment', async () => {
  await openBoard('ana');
  const question = await card(ESPRESSO);
  await press(question, /^Editar: Ana Ribeiro, Vinte e sete/);
  // The form starts with the present text and typing adds to its end, hence the leading space.
  await user.type(question.getByRole('textbox'), ' Sempre.');
  const comments = recordOf('quinze segundos').wiki_comments;
  comments[0]!.status = false;
  await press(question, 'Salvar');
  await question.findByText(/foi excluído enquanto você escrevia/);
  expect(notices()).toEqual([expect.stringMatching(/pode ser enviado como um novo comentário/)]);
  await press(question, 'Salvar');
  await question.findByText('Vinte e sete segundos. Doce de novo! Sempre.', { selector: 'p' });
  // The deleted comment stays deleted, and the changed text is a second record. Saving must not
  // bring the old one back.
  expect(comments.map(({ status }) => status)).toEqual([false, true]);
});

test('an edited answer stays visible to the same people, and a question can be answered again after its answer was deleted', async () => {
  await openBoard('marina');
  const question = await card(ESPRESSO);
  // Matches one button only: `marina` wrote the answer, and the comment by `ana` can be edited by
  // nobody but its author.
  await press(question, /^Editar/);
  await user.type(question.getByRole('textbox'), ' Sempre.');
  await press(question, 'Salvar');
  await question.findByText(/volte um por dia. Sempre.$/, { selector: 'p' });
  // The 3 is `VISIBILITY.ALL`. Saving the edited text sends the visibility along, so a form that
  // started with another choice would change who sees the answer.
  expect(recordOf('quinze segundos').status_id).toBe(3);

  // An administrator may delete the question, the answer and the comment, so the author's name is
  // needed to pick the answer.
  await press(question, /^Excluir: Marina Duarte, /);
  await confirm();
  await press(question, /^Responder/);
  await user.type(question.getByRole('textbox'), 'Lote novo.');
  await press(question, 'Salvar');
  await question.findByText('Lote novo.', { selector: 'p' });
  // The comment outlives the deleted answer and is shown below the new one.
  question.getByText('Vinte e sete segundos. Doce de novo!');
});

// The first value of each row only completes the title. The competing answer is stored under the
// id of `marina` in both cases, which makes it a colleague's for `nara` and her own for `marina`.
test.each([
  ['by a colleague', 'nara'],
  ['by oneself in another tab', 'marina'],
])(
  'a second answer, after one %s, becomes a comment, also where only open questions are listed',
  async (_, login) => {
    await openBoard(login);
    await user.selectOptions(screen.getByLabelText('Situação'), 'Pendente');
    await waitFor(() => expect(screen.queryByText('Respondida', { selector: 'span' })).toBeNull());
    const text = 'Which of our coffees has the least caffeine, apart from the decaf?';
    const question = await card(text);
    await press(question, /^Responder/);
    // The choice of who sees the answer starts with the question's present visibility.
    expect(question.getByRole('combobox')).toHaveProperty('value', String(recordOf(text).status_id));
    await user.type(question.getByRole('textbox'), 'The dark roast.');
    Object.assign(recordOf(text), { answer: 'The Robusta? No!', user_answer_id: IDS.marina });
    // `traceAnswer` looks the question up before the answer is sent. Delaying that search keeps
    // the form busy long enough to test that it is locked.
    world.sandbox.faults.add({ on: 'GET /api/*/wikis', delay: 500 });
    await press(question, 'Salvar');
    // Changes made while the answer is being sent would be lost.
    expect(question.getByLabelText('Anexar arquivos')).toHaveProperty('disabled', true);
    await user.type(question.getByRole('textbox'), ' Or not?');
    await question.findByText('The Robusta? No!');
    expect(notices()).toEqual([expect.stringMatching(/^A pergunta foi respondida/)]);
    // The words typed during the delay were not accepted, and the original text was kept for
    // another try.
    expect(question.getByRole('textbox')).toHaveProperty('value', 'The dark roast.');
    await press(question, 'Salvar');
    // The question now has an answer, so it leaves the list of open ones as soon as the comment is
    // saved.
    await waitFor(() => expect(screen.queryByText(text)).toBeNull());
    expect(recordOf(text)).toMatchObject({
      answer: 'The Robusta? No!',
      wiki_comments: [{ comment: 'The dark roast.' }],
    });
  },
);

test('a question can be answered although the service refuses to search for it', async () => {
  await openBoard('marina');
  const text = 'Which of our coffees has the least caffeine, apart from the decaf?';
  const question = await card(text);
  await press(question, /^Responder/);
  await user.type(question.getByRole('textbox'), 'The dark roast.');
  // `traceAnswer` stops an answer only if its search gets no response at all. A refusal such as
  // 400 is ignored, and the answer is sent without the check.
  world.sandbox.faults.add({ on: 'GET /api/*/wikis', status: 400 });
  await press(question, 'Salvar');
  await waitFor(() => expect(recordOf(text).answer).toBe('The dark roast.'));
});

test('a comment on an answer that was deleted meanwhile says so', async () => {
  await openBoard('nara');
  const question = await card(ESPRESSO);
  await press(question, /^Responder: Marina/);
  await user.type(question.getByRole('textbox'), 'Aqui também.');
  // Leaves the question in place and removes only its answer, the second case that `hasGone`
  // recognizes.
  Object.assign(recordOf('quinze segundos'), { answer: null, user_answer_id: undefined });
  await press(question, 'Salvar');
  await question.findByText(/foi excluído enquanto você escrevia/);
  expect(notices()).toEqual([expect.stringMatching(/foi excluído enquanto você escrevia/)]);
  expect(question.getByRole('textbox')).toHaveProperty('value', 'Aqui também.');
});

test('a typed answer stays if its question is deleted meanwhile, until its author closes it', async () => {
  await openBoard('nara');
  const text = 'Which of our coffees has the least caffeine, apart from the decaf?';
  const question = await card(text);
  await press(question, /^Responder/);
  await user.type(question.getByRole('textbox'), 'The dark roast.');
  // Replaces the array instead of changing a field, so the next search does not find the question
  // at all.
  board().questions = board().questions.filter((one) => one.question !== text);
  await press(question, 'Salvar');
  await question.findByText(/foi excluído enquanto você escrevia/);
  // Saving a comment on another question reloads the list, which no longer contains the deleted question.
  const other = await card(ESPRESSO);
  await press(other, /^Responder: Marina/);
  await user.type(other.getByRole('textbox'), 'Aqui também.');
  await press(other, 'Salvar');
  await other.findByText('Aqui também.', { selector: 'p' });
  expect(question.getByRole('textbox')).toHaveProperty('value', 'The dark roast.');
  await press(question, 'Cancelar');
  await waitFor(() => expect(screen.queryByText(text)).toBeNull());
});

test('of two attached files with the same name, their author can remove one', async () => {
  await openBoard('ana');
  const question = await card(ESPRESSO);
  // Both files are named a.pdf and differ only in content, so only their bytes can show whether
  // one has overwritten the other.
  const attach = (content: string) => {
    const file = new File([content], 'a.pdf', { type: 'application/pdf' });
    const input = document.querySelector<HTMLInputElement>('.WritingForm input[type=file]')!;
    fireEvent.change(input, { target: { files: [file] } });
  };
  for (const content of ['um', 'dois']) {
    await press(question, /^Responder: Marina/);
    await user.type(question.getByRole('textbox'), `Ficha ${content}`);
    attach(content);
    await press(question, 'Salvar');
    await question.findByText(`Ficha ${content}`, { selector: 'p' });
  }
  const comments = () => recordOf('quinze segundos').wiki_comments.slice(-2);
  // The part of the address after `/files/` is, once decoded, the path under which the sandbox
  // keeps the file.
  const files = comments().map(({ file_comment = '' }) =>
    decodeURIComponent(file_comment.split('/files/')[1]!),
  );
  const texts = files.map((path) => Buffer.from(world.sandbox.files.read(path)!.bytes).toString());
  expect(texts).toEqual(['um', 'dois']);

  // The two buttons have the same name. The first belongs to the older comment, so afterwards only
  // that one may be without a file.
  await user.click((await question.findAllByRole('button', { name: 'Remover arquivo: a.pdf' }))[0]!);
  await confirm();
  await waitFor(() =>
    expect(comments().map(({ file_comment }) => Boolean(file_comment))).toEqual([false, true]),
  );
});
