/*
 * Tests the blog's pages through the screen, against a sandbox service that each test gets afresh.
 * Tests change the sandbox's data or add faults, open an address, and then act and look as a
 * person would, by roles and visible texts. The first test stands apart: it checks how a stored
 * comment is split into text and picture.
 */
import { screen, waitFor, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { loadCompetitionSettings } from '~/core/environment/settings';
import { selectIdentity } from '~/core/store/auth';
import { loadUser } from '~/core/user/user';
import { GlobalAlert } from '~/shell/theme/GlobalAlert';
import { barriers } from '../../../tests/drawInApp';
import { openScreens } from '../../../tests/openScreens';
import { startWorld } from '../../../tests/world';
import { BlockBlog } from './BlockBlog';
import { BestPractices, Blog } from './Blog';
import { BlogSelect } from './BlogSelect';
import { joinPicture, splitPicture } from './commentPicture';

// The second row goes through joinPicture and back, and so ties both functions to the same format.
// The last two rows show that an address which is no picture is dropped while the text stays.
test.each([
  ['Olá', { text: 'Olá' }],
  [joinPicture('', 'data:image/png;base64,AA'), { text: '', picture: 'data:image/png;base64,AA' }],
  ['Veja%|||%https://a.example/b.png', { text: 'Veja', picture: 'https://a.example/b.png' }],
  ['Nada%|||%undefined', { text: 'Nada' }],
  ['Oi%|||%javascript:alert(1)', { text: 'Oi' }],
  ['Oi%|||%data:text/html,<script>', { text: 'Oi' }],
])('the stored comment %s is split into its text and a safe picture', (comment, expected) => {
  // Rows that name no picture expect it to be undefined.
  expect(splitPicture(comment)).toEqual({ picture: undefined, ...expected });
});

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
// Browser storage outlives a single test, so a draft left by one could fill a box in the next.
// Returning the result of close lets the runner wait for it.
afterEach(() => {
  localStorage.clear();
  sessionStorage.clear();
  return world.close();
});

/**
 * GlobalAlert stands beside the post because deleting a comment is confirmed there; without it the
 * question would never be drawn.
 */
const routes = [
  { path: '/home', element: <BlockBlog pageSize={2} /> },
  { path: '/competition/:competitionId/blog', element: <Blog /> },
  { path: '/competition/:competitionId/bestpracticeschannel', element: <BestPractices /> },
  {
    path: '/competition/:competitionId/blog/:blogId',
    element: [<BlogSelect key="post" />, <GlobalAlert key="alert" />],
  },
];
const open = (address: string, login = 'ana', customerId = 'aurora') =>
  openScreens({ world, routes, addresses: [address], login, customerId });

/**
 * Gives an empty array while no card is drawn, so waitFor can go on comparing. Every list item has
 * to hold exactly one link, or getByRole throws.
 */
const titles = () =>
  screen.queryAllByRole('listitem').map((card) => within(card).getByRole('link').textContent);

// The address opens the third page, with two posts to a page. The search finds one post, which
// would be missing if the page number stayed at 3. Choosing a category then narrows the same
// search to nothing, and clearing has to undo both: two posts are back and the button for all is
// pressed.
test('a search for posts starts on its first page, and offers all posts if it finds none', async () => {
  const { user } = await open('/home?posts=3', 'rafael', 'veloz');
  await waitFor(() => expect(titles()).toEqual(['Resultado da campanha do agasalho']));
  await user.type(await screen.findByRole('searchbox', { name: 'Buscar posts' }), 'cabine{Enter}');
  await waitFor(() => expect(titles()).toEqual(['O que levo na cabine no verão']));
  await user.click(await screen.findByRole('button', { name: 'Gente da Veloz' }));
  await screen.findByText('Não há posts para serem exibidos');
  expect(await barriers()).toEqual([]);
  await user.click(screen.getByRole('button', { name: 'Limpar busca' }));
  await waitFor(() => expect(titles()).toHaveLength(2));
  expect(screen.getByRole('button', { name: 'Todos' }).getAttribute('aria-pressed')).toBe('true');
});

test.each([
  ['lucia', 'Novedades de la casa'],
  ['emily', 'House news'],
])('categories have their names in the language of %s, or else their ids', async (login, name) => {
  const { blog } = world.sandbox.world.instances[0]!;
  // Takes the names from one category before the page loads it, so that its button must fall back
  // to the id, 4.
  blog.categories[3]!.languages = [];
  await open('/home', login);
  // The person is loaded explicitly, because the expected name depends on their language.
  await world.store.dispatch(loadUser('aurora', selectIdentity(world.store.getState()).userId));
  await screen.findByRole('button', { name });
  // Throws if no such button exists, and so serves as the assertion.
  screen.getByRole('button', { name: '4' });
});

test('each page shows its own posts, after a failure by another try', async () => {
  // The fault answers one request: nothing removes it, yet the second try succeeds.
  world.sandbox.faults.add({ on: 'GET /api/*/blog/posts/postsByUser/*', status: 500 });
  const { user, router } = await open('/competition/202/blog');
  await user.click(await screen.findByRole('button', { name: 'Tentar de novo' }));
  await waitFor(() => expect(titles()).toEqual(['Como explicar um café filtrado em uma frase']));
  // Exact titles are expected after the change of environment too, so a post left over from the
  // page before would fail the test.
  await router.navigate('/competition/201/bestpracticeschannel');
  await waitFor(() => expect(titles()).toEqual(['Dois minutos que salvam o leite da manhã']));
});

test('an environment shows its posts, though others have a thousand newer ones', async () => {
  const { posts } = world.sandbox.world.instances[0]!.blog;
  const [newer] = posts.filter(({ competition_id }) => competition_id === 201);
  const registration_date = world.sandbox.clock.now().toISOString();
  // Adds 1000 copies, ids 9000 to 9999, dated now in environment 201. If the newest posts were
  // fetched across environments and filtered afterwards, the single post of 202 could be crowded
  // out.
  for (let post_id = 9000; post_id < 10_000; post_id++) posts.push({ ...newer!, post_id, registration_date });
  const { router } = await open('/competition/202/blog');
  await waitFor(() => expect(titles()).toEqual(['Como explicar um café filtrado em uma frase']));
  await router.navigate('/competition/201/blog');
  await waitFor(() => expect(titles().length).toBeGreaterThan(1));
  // The upper limit makes sure that the thousand posts are not all drawn at once.
  expect(titles().length).toBeLessThan(100);
});

/**
 * Finds the list item closest around a text. Answers lie within the item of the comment they
 * belong to, so looking inside an item also finds its answers.
 */
const said = (text: RegExp) => screen.getByText(text).closest('li')!;
/**
 * Returns the button without pressing it. An item can hold several buttons of the same name
 * because of nested answers; the first belongs to the outermost comment.
 */
const press = (place: HTMLElement, name: string) => within(place).getAllByRole('button', { name })[0]!;

test('a post without a text and a comment without an author can be read', async () => {
  const { faults } = world.sandbox;
  const image = 'https://fotos.example/colheita.jpg';
  // With null as the text, the article has to show the cover instead. The answers are given
  // through faults with status 200, which replace what the sandbox would send.
  const post = { title: 'Uma foto da colheita', post: null, image, enable_post_comments: true };
  const comment = { id: 1, status: true, comment: 'Que vista!', user: null };
  faults.add({ on: 'GET /api/*/blog/posts/71', status: 200, body: { result: post } });
  faults.add({ on: 'GET /api/*/blog/posts/71/comments', status: 200, body: { results: [comment] } });
  await open('/competition/201/blog/71');
  await screen.findByRole('heading', { name: 'Uma foto da colheita' });
  expect(document.querySelector('article img')).toHaveProperty('src', image);
  await screen.findByText('Que vista!');
});

// Goes through one draft that fails and is sent again, and another whose parent disappears before
// it is sent. Both boxes are open together, so the reload after the first answer must not disturb
// the second.
test('several answers can be written at once, and stay if they can’t be sent', async () => {
  const { user } = await open('/competition/201/blog/71');
  await screen.findByText('15 comentários');
  expect(screen.queryByText(/trocou os rótulos|Não fui eu/)).toBeNull();
  const [joana, emily] = [said(/Quantos pacotes/), said(/Customers keep/)];
  await user.click(press(joana, 'Responder Joana Prado'));
  await user.type(await within(joana).findByRole('textbox'), 'Doze.');
  await user.click(press(emily, 'Responder Emily Carter'));
  await user.type(await within(emily).findByRole('textbox'), 'Not yet.');
  // The environment's settings have not loaded, so comments can't have pictures.
  expect(screen.queryByText('Adicionar imagem')).toBeNull();

  world.sandbox.faults.add({ on: 'POST /api/*/blog/posts/71/comments', status: 500 });
  await user.click(press(joana, 'Salvar comentário'));
  // Waits for the notice, since the text proves nothing until the failure has arrived.
  await waitFor(() => expect(world.store.getState().ui.notifications).toHaveLength(1));
  expect(within(joana).getByRole('textbox')).toHaveProperty('value', 'Doze.');
  await user.click(press(joana, 'Salvar comentário'));
  await screen.findByText('16 comentários');
  // Looks up the comment again after the reload and expects the answer inside it, not at the top
  // level.
  expect(within(said(/Quantos pacotes/)).getByText('Doze.')).toBeTruthy();
  expect(within(emily).getByRole('textbox')).toHaveProperty('value', 'Not yet.');

  const { comments } = world.sandbox.world.instances[0]!.blog;
  // Marks the parent as deleted in the service only, while the page still shows it. The reply is
  // then refused, the thread is loaded again, and the box stays with its text under a message that
  // the comment is gone.
  comments.find(({ comment }) => comment.startsWith('Customers keep'))!.status = false;
  await user.click(press(emily, 'Salvar comentário'));
  await screen.findByText(/foi excluído enquanto você escrevia/);
  // Also shows that the first box has closed, because the query fails if it finds two fields.
  expect(await screen.findByRole('textbox')).toHaveProperty('value', 'Not yet.');
  await user.click(screen.getByRole('button', { name: 'Salvar comentário' }));
  await waitFor(() => expect(screen.queryByRole('textbox')).toBeNull());
  // The second attempt is stored without a parent, as the comment it answered no longer exists.
  expect(comments.at(-1)).toMatchObject({ comment: 'Not yet.', parent_id: null });
});

test('people can delete only their own comments, and can’t comment on a closed post', async () => {
  const { user, router } = await open('/competition/201/blog/72', 'nara');
  await screen.findByText('1 comentário');
  // The only comment is someone else's, so no delete button may appear. After the person has added
  // their own, the query below finds exactly one; a second would make it throw.
  expect(screen.queryByRole('button', { name: /^Excluir/ })).toBeNull();
  await user.click(screen.getByRole('button', { name: 'Novo comentário' }));
  await user.type(await screen.findByRole('textbox'), 'De nada!');
  await user.click(screen.getByRole('button', { name: 'Salvar comentário' }));
  await screen.findByText('2 comentários');
  await user.click(screen.getByRole('button', { name: /^Excluir/ }));
  await user.click(await screen.findByRole('button', { name: 'Confirmar' }));
  await screen.findByText('1 comentário');

  await world.store.dispatch(loadCompetitionSettings('aurora', '201'));
  await router.navigate('/competition/201/blog/73');
  // Waits for the post's text first, because the check for missing comments would pass on a page
  // that is still empty.
  await screen.findByText(/as duas lojas fecham/);
  // The pattern covers the heading, the button for a new comment and the count, so the whole
  // section has to be absent.
  expect(screen.queryByText(/comentário/)).toBeNull();
  await router.navigate('/competition/201/blog/999');
  await screen.findByText('Este post não está mais aqui.');
});
