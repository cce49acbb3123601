/*
 * Tests the minigame editor through the whole administration, against a sandbox that stands in for
 * the service. The helpers open the editor and work it by its Portuguese labels, and the tests
 * then look at the sandbox's activities and rows. Those are live objects that a save changes in
 * place, so a test that compares with an earlier state must clone it before saving.
 */
import { screen, waitFor, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { parseJsonParam } from '~/core/addresses/addresses';
import type { MinigameQuestion } from '~/player/players/games/minigameQuestions';
import type { Activity } from '../../../../../sandbox/world/activities';
import { openAdministration } from '../../../../../tests/openAdministration';
import { startWorld } from '../../../../../tests/world';
import type { GameValues } from './gameValues';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  // Tests change rows and add faults, so each one gets a world of its own.
  world = await startWorld();
});
afterEach(() => world.close());

type User = ReturnType<typeof openAdministration>;

const company = () => world.sandbox.world.instances[0]!;
/**
 * Reads the list anew at each call. New activities come last, so `games().at(-1)` is the one just
 * created.
 */
const games = () =>
  company().activities.filter(({ activity_type }) => activity_type.activity_type_id === 'minigame');
const rowsOf = (game: Activity) => game.minigame_questions as MinigameQuestion[];
const field = (name: RegExp) => screen.findByRole('textbox', { name });
const tab = async (user: User, name: RegExp) => user.click(await screen.findByRole('tab', { name }));

/**
 * Waits for the address of the menu, which shows that the save succeeded and the editor closed.
 * Tests that expect a refused or failed save click the button themselves, since this wait would
 * fail.
 */
async function confirm(user: User) {
  await user.click(screen.getByTestId('Modal__BtnConfirm'));
  await waitFor(() => expect(window.location.hash).toBe('#/menu'));
}

/**
 * Opens the basic tab first, so that it works from whichever tab the test has reached.
 */
async function choose(user: User, game: string) {
  await tab(user, /Básico/);
  await user.click(await screen.findByRole('button', { name: /Selecionar/ }));
  await user.click(await screen.findByText(game));
}

/**
 * Leaves the new activity unsaved, named `Jogo`, with the parameters tab open.
 */
async function startNew(game: string) {
  const user = openAdministration(world, 'marina', '#/menu?editor=activity/add&activityTypeId=minigame');
  await user.type(await field(/^Nome/), 'Jogo');
  await choose(user, game);
  await tab(user, /Parâmetros/);
  return user;
}

/** Opens the questions of the demo game, after adding a fourth option to the first one. */
async function edit() {
  const [game] = games();
  const [first] = rowsOf(game!);
  // The copy supplies the remaining fields of a row, while id, text and order are its own. It is
  // marked wrong so that the question doesn't get a second right answer.
  first!.minigame_choices.push({
    ...first!.minigame_choices[0]!,
    minigame_choice_id: 7999,
    choice: 'Quarta',
    is_correct: false,
    order: 4,
  });
  const stored = `activityId=${game!.activity_id}&activityTypeId=minigame`;
  const user = openAdministration(world, 'marina', `#/menu?editor=activity/edit&${stored}`);
  await tab(user, /Parâmetros/);
  // The question's fields appear once it is unfolded. Their labels end in its number, as in
  // `Resposta C 1`.
  await user.click(await screen.findByRole('button', { name: first!.question }));
  return { game: game!, first: first!, user };
}

test('an emptied answer of a game is deleted, and answers that the form doesn’t show stay', async () => {
  const { first, user } = await edit();
  const third = first.minigame_choices.find(({ order }) => order === 3);
  await user.click(await field(/^Resposta C 1/));
  await user.clear(await field(/^Resposta C 1/));
  await confirm(user);
  expect(first.minigame_choices.map(({ choice }) => choice)).not.toContain(third!.choice);
  expect(first.minigame_choices.map(({ choice }) => choice)).toContain('Quarta');
  // Three options and the added fourth make four, less the emptied one.
  expect(first.minigame_choices).toHaveLength(3);
});

test('another language changes a game’s own texts, and no question', async () => {
  const { game, user } = await edit();
  const before = structuredClone(rowsOf(game));
  await user.click(screen.getByRole('button', { name: 'idioma' }));
  await user.click(await screen.findByRole('button', { name: 'Inglês' }));
  expect(await field(/^No fim/)).toHaveProperty('value', 'Well done');
  await confirm(user);
  // Questions must stay equal down to their ids, while the labels change and a setting such as
  // `lives` keeps its value.
  expect(rowsOf(game)).toEqual(before);
  expect(parseJsonParam<GameValues>(game.parameters)).toMatchObject({
    lives: 3,
    labels: { end: 'Well done' },
  });
});

test.each([
  ['Palavras certas', [['O que é uma fruta?', 'Manga true', 'Caju true', 'Cenoura false']]],
  ['Descubra a palavra', [['Desperta de manhã', 'Café true']]],
  ['Ligue os pontos', [['Quantos minutos tem uma hora?', '60 true', '100 false', '24 false']]],
])(
  'the questions of the new game %s are stored, and unchanged after another save',
  async (name, expected) => {
    // Flattens each question to its text followed by its options, such as `Café true` for a right
    // one.
    const stored = () =>
      rowsOf(games().at(-1)!).map(({ question, minigame_choices }) => [
        question,
        ...minigame_choices.map(({ choice, is_correct }) => `${choice} ${is_correct}`),
      ]);
    const user = await startNew(name);
    await confirm(user);
    expect(stored()).toEqual(expected);

    const game = games().at(-1)!;
    const rows = structuredClone(rowsOf(game));
    // Each round adds one `!` to the title. Rows that stay equal, ids included, show that a save
    // recognizes the stored questions and doesn't create them again.
    for (const title of ['Jogo!', 'Jogo!!']) {
      window.location.hash = `#/menu?editor=activity/edit&activityId=${game.activity_id}&activityTypeId=minigame`;
      await user.type(await field(/^Nome/), '!');
      await confirm(user);
      expect([game.title, rowsOf(game)]).toEqual([title, rows]);
    }
  },
);

test('an administrator writes a list of texts with one on each line', async () => {
  const user = await startNew('Descubra a palavra');
  // Types an empty line, a line with spaces around its text, and a line break at the end. Only the
  // trimmed text may arrive as a third hint.
  await user.type(await field(/^Mais dicas/), '{Enter}{Enter} Começa com C. {Enter}');
  await confirm(user);
  expect(parseJsonParam<{ hints: string[] }>(games().at(-1)!.parameters).hints).toEqual([
    'Vem de um grão torrado.',
    'Vai bem com pão de queijo.',
    'Começa com C.',
  ]);
});

test('another game takes over the questions, up to its own maximum', async () => {
  const user = await startNew('Ligue os pontos');
  // Makes the question differ from the one that came with the game. Unchanged questions would give
  // way to those of the next game.
  await user.type(await field(/^Pergunta 1/), ' Mesmo?');
  const add = screen.getByRole('button', { name: 'Adicionar' });
  // The game comes with one question, so five clicks lead to six, the limit that `MOST_QUESTIONS`
  // sets for it.
  for (let count = 1; count < 6; count += 1) await user.click(add);
  expect(add.getAttribute('aria-disabled')).toBe('true');

  await choose(user, 'Palavras certas');
  await tab(user, /Parâmetros/);
  expect(await screen.findByDisplayValue('Quantos minutos tem uma hora? Mesmo?')).toBeTruthy();
  // All six questions were taken over, but this game allows one, so the editor stays open and
  // shows the error.
  await user.click(screen.getByTestId('Modal__BtnConfirm'));
  expect(await within(screen.getByRole('tabpanel')).findByText(/São no máximo 1/)).toBeTruthy();
});

test('a game keeps its changed questions after a look at other games', async () => {
  const { game, first, user } = await edit();
  const before = structuredClone(rowsOf(game));
  await user.type(await field(/^Pergunta 1/), '!');
  // The last name is the game that the form started with. Choosing it again must bring back the
  // values that `changeGame` kept when the form left it.
  for (const name of ['Descubra a palavra', 'Palavras certas', 'Ligue os pontos']) await choose(user, name);
  await confirm(user);
  expect([game.minigame_id, rowsOf(game)]).toEqual([
    'liguepontos',
    before.map((row, place) => (place === 0 ? { ...row, question: first.question } : row)),
  ]);
  // The comparison above takes the text from the live row and would also hold without any change,
  // so this checks that the edit was stored.
  expect(first.question).toMatch(/!$/);
});

test('an answer whose save lost its reply isn’t stored twice, though it was changed since', async () => {
  const { game, user } = await edit();
  await user.click(screen.getByRole('button', { name: 'Adicionar' }));
  for (const [name, text] of [
    ['Pergunta', 'Nova'],
    ['Resposta A', 'Sim'],
    ['Resposta B', 'Não'],
  ]) {
    await user.type(await field(new RegExp(`^${name} 4`)), text!);
  }
  await user.selectOptions(screen.getByRole('combobox', { name: /^Resposta certa 4/ }), 'B');
  // The sandbox stores the option but its reply gets lost, so the form can't know the option's id.
  world.sandbox.faults.add({ on: 'POST /api/*/choice', lose: true });
  await user.click(screen.getByTestId('Modal__BtnConfirm'));
  // Three stored questions and the new one make four. The notification then marks the end of the
  // failed save, before which the test must not go on typing.
  await waitFor(() => expect(rowsOf(game)).toHaveLength(4));
  await waitFor(() => expect(world.store.getState().ui.notifications).toHaveLength(1));

  await user.type(await field(/^Resposta A 4/), '!');
  await confirm(user);
  expect(rowsOf(game)).toHaveLength(4);
  // Exactly two options, the first with its later text, show that the second save found the option
  // whose reply was lost and updated it.
  expect(
    rowsOf(game)[3]?.minigame_choices.map(({ choice, is_correct }) => `${choice} ${is_correct}`),
  ).toEqual(['Sim! false', 'Não true']);
});

test('the next Confirm continues a save whose first question was refused', async () => {
  const user = await startNew('Ligue os pontos');
  world.sandbox.faults.add({ on: 'POST /api/*/activities/minigame/*/question', status: 500 });
  await user.click(screen.getByTestId('Modal__BtnConfirm'));
  await waitFor(() => expect(world.store.getState().ui.notifications).toHaveLength(1));
  await confirm(user);
  // One entry means one question, and 3 is the number of its options, so the second save completed
  // what the first one left out.
  expect(rowsOf(games().at(-1)!).map(({ minigame_choices }) => minigame_choices.length)).toEqual([3]);
});

test('another right answer replaces the first one, also if a reply between the two was lost', async () => {
  const { first, user } = await edit();
  const right = () => first.minigame_choices.filter(({ is_correct }) => is_correct).map(({ order }) => order);
  const [now] = right();
  await user.selectOptions(screen.getByRole('combobox', { name: /^Resposta certa 1/ }), 'C');
  world.sandbox.faults.add({ on: 'PUT /api/*/choice/*', lose: true });
  await user.click(screen.getByTestId('Modal__BtnConfirm'));
  await waitFor(() => expect(world.store.getState().ui.notifications).toHaveLength(1));
  // Between the two requests no option is right: the old one has already lost its mark and the new
  // one has yet to get it. `now` being a number proves that there was a right one at the start.
  expect([now, right()]).toEqual([expect.any(Number), []]);
  await confirm(user);
  expect(right()).toEqual([3]);
});

test('a comment on an answer is saved beside another administrator’s change', async () => {
  const { game, first, user } = await edit();
  await user.click(screen.getByRole('button', { name: /^Adicionar 1/ }));
  await user.type(await field(/^Da resposta A 1/), 'Isso mesmo');
  // Changes the sandbox directly while the open form still holds the older texts. A save that sent
  // all rows or fields would overwrite these two.
  rowsOf(game)[1]!.question = 'De lá';
  first.minigame_choices[1]!.choice = 'Também de lá';
  await confirm(user);
  expect(rowsOf(game)[1]?.question).toBe('De lá');
  expect(first.minigame_choices.map(({ choice, feedback }) => [choice, feedback])).toMatchObject([
    ['Clara', 'Isso mesmo'],
    ['Também de lá', null],
    ['Escura', null],
    ['Quarta', null],
  ]);
});

test('a game that is no longer offered keeps its data until another one replaces it', async () => {
  const [game] = games();
  // No offered game has this id, so the editor finds neither a schema nor default values for it.
  game!.minigame_id = 'antigo';
  const { parameters, minigame_questions } = structuredClone(game!);
  const stored = `activityId=${game!.activity_id}&activityTypeId=minigame`;
  const user = openAdministration(world, 'marina', `#/menu?editor=activity/edit&${stored}`);
  await user.type(await field(/^Nome/), '!');
  await confirm(user);
  expect(game).toMatchObject({ title: expect.stringMatching(/!$/), parameters, minigame_questions });

  window.location.hash = `#/menu?editor=activity/edit&${stored}`;
  await choose(user, 'Descubra a palavra');
  await confirm(user);
  // The old questions are gone, and the new game's own question is the only one left.
  expect(rowsOf(game!).map(({ question }) => question)).toEqual(['Desperta de manhã']);
});

test('Confirm leads to an entry that the newly chosen game can’t take, also on an unopened tab', async () => {
  const [game] = games();
  const stored = `activityId=${game!.activity_id}&activityTypeId=minigame`;
  const user = openAdministration(world, 'marina', `#/menu?editor=activity/edit&${stored}`);
  // `choose` stays on the basic tab, so the parameters tab is still unopened when Confirm has to
  // find the error there and select it.
  await choose(user, 'Palavras certas');
  await user.click(screen.getByTestId('Modal__BtnConfirm'));
  await screen.findByRole('tab', { name: /Parâmetros/, selected: true });
  await screen.findByText(/São no máximo 1/);
  // The error stopped the save, so the stored activity still has its former game.
  expect(game!.minigame_id).toBe('liguepontos');
});
