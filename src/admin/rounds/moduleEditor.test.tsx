/*
 * Drives the module editors through the rendered administration on top of a sandbox world, and
 * checks what ends up stored there. Each test gets a fresh world, often alters a module's record
 * in it, opens an editor through the address and then clicks and types as an administrator would.
 * The records are read directly from the world, so waitFor has to bridge the time until a save has
 * reached them. Changes to records and settings come before openAdministration wherever the editor
 * is meant to load them.
 */
import { fireEvent, screen, waitFor, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { findRound, kindOf } from '../../../sandbox/world/rounds';
import { changeSetting } from '../../../sandbox/world/settings';
import { openAdministration } from '../../../tests/openAdministration';
import { startWorld } from '../../../tests/world';

/**
 * The tests rely on records with these ids in the sandbox's world.
 */
const TRACK = 20101;
const MODULE = 2010105;
const LINK = 2010213;
/** a module with attempts */
const TRIED = 2010101;

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  // Has to come first, because company() on the next line reads world.
  world = await startWorld();
  changeSetting(company().settings, 'enable_new_environment_screen', { enabled: true });
});
afterEach(() => world.close());

/**
 * A function and not a constant, because world is replaced before each test.
 */
const company = () => world.sandbox.world.instances[0]!;
/**
 * Searches the tracks of all environments anew at each call, so a count taken before a save can be
 * compared with one taken after it.
 */
const roundsOfTrack = () =>
  company()
    .environments.flatMap(({ tracks }) => tracks)
    .find(({ record }) => record.track_id === TRACK)!.rounds;
/**
 * The competition and the track are fixed; anything in more must bring its own leading ampersand.
 */
const address = (command: string, more = '') =>
  `#/menu?editor=${command}&competitionId=201&trackId=${TRACK}${more}`;

test('a new module with further attempts and a certificate is stored with the default values', async () => {
  const user = openAdministration(world, 'marina', address('roundV2/add'));
  await user.click(await screen.findByRole('switch', { name: /^Habilitar certificado/ }));
  await user.click(screen.getByRole('tab', { name: 'Tentativas' }));
  await user.click(await screen.findByRole('switch', { name: /^Permitir novas tentativas/ }));
  // Counted before Confirm is pressed, so that the new module shows as one more.
  const count = roundsOfTrack().length;
  await user.click(screen.getByTestId('Modal__BtnConfirm'));
  await waitFor(() => expect(roundsOfTrack()).toHaveLength(count + 1));
  const { name, certificate_id } = company().certificates.find((one) => /Módulo/.test(one.name))!;
  expect(name).toBe('Certificado Padrão Módulo');
  // The two empty objects check only the number of rules: toMatchObject wants an array of exactly
  // two entries but accepts any fields in them.
  expect(roundsOfTrack().at(-1)).toMatchObject({ certificate_id, attempts: [{}, {}] });
});

test('an empty module becomes a module of goals with its first goal, and takes no further activity', async () => {
  const { round } = findRound(company(), MODULE);
  // Emptied before the editor opens, so that it loads a module without activities.
  round.activities = [];
  const user = openAdministration(world, 'marina', address('roundV2/edit', `&roundId=${MODULE}`));
  await user.click(await screen.findByRole('tab', { name: /^Atividades/ }));
  await user.click(await screen.findByRole('button', { name: /existente/ }));
  await user.type(await screen.findByPlaceholderText(/^Buscar por ID/), 'Cinquenta');
  const goal = await screen.findByRole('row', { name: /Meta individual/ });
  await user.click(within(goal).getByRole('checkbox'));
  await user.click(screen.getByRole('button', { name: /^Adicionar atividades/ }));
  // The kind changes as soon as the activity is added, before the module's own form is confirmed.
  await waitFor(() => expect(kindOf(round)).toBe('recurrents'));

  await screen.findByRole('row', { name: /Meta individual/ });
  await waitFor(() => expect(screen.queryByRole('button', { name: /existente/ })).toBeNull());
  await user.click(screen.getByTestId('Modal__BtnConfirm'));
  await waitFor(() => expect(window.location.hash).toBe('#/menu'));
  // Checked once more after Confirm, so that a save which wrote back the former kind or the empty
  // list would be noticed.
  expect([kindOf(round), round.activities.length]).toEqual(['recurrents', 1]);
});

test('a module of feedback without its activity takes any other one, and becomes an ordinary module', async () => {
  const { round } = findRound(company(), MODULE);
  // Leaves a module whose kind is still feedbacks although it has no activity of that kind left.
  Object.assign(round, { kind: 'feedbacks', activities: [] });
  const user = openAdministration(world, 'marina', address('roundV2/edit', `&roundId=${MODULE}`));
  await user.click(await screen.findByRole('tab', { name: /^Atividades/ }));
  await user.click(await screen.findByRole('button', { name: 'Adicionar nova atividade' }));
  await user.click(await screen.findByTestId('ActivityFormChoose__dissertativa'));
  await user.type(await screen.findByRole('textbox', { name: /^Nome/ }), 'E agora?');
  await user.click(screen.getByTestId('Modal__BtnConfirm'));
  // The kind follows the activity that was added: feedbacks gives way to notRecurrents.
  await waitFor(() => expect([kindOf(round), round.activities.length]).toEqual(['notRecurrents', 1]));
});

test('in modules with typed places, a new activity starts in the last place', async () => {
  changeSetting(company().settings, 'inform_order_activity_on_management_screen', { enabled: true });
  const { activities } = findRound(company(), MODULE).round;
  // The 21 expected at the end is one more than this place.
  activities[0]!.order = 20;
  // Lists of modules open the editor on this tab.
  const edit = address('roundV2/edit', `&roundId=${MODULE}&activeTab=activities`);
  const user = openAdministration(world, 'marina', edit);
  await user.click(await screen.findByTestId('RoundFormActivities__BtnAdd'));
  await user.click(await screen.findByTestId('ActivityFormChoose__externa'));
  await user.click(await screen.findByRole('tab', { name: 'Avançado' }));
  expect(await screen.findByRole('spinbutton', { name: /^Ordem/ })).toHaveProperty('value', '21');
});

test('another weight asks before it changes results; after a no, the old one comes back', async () => {
  const { round } = findRound(company(), TRIED);
  const [first] = round.activities;
  const user = openAdministration(world, 'marina', address('roundV2/edit', `&roundId=${TRIED}`));
  await user.click(await screen.findByRole('tab', { name: /^Atividades/ }));
  const [weight] = await screen.findAllByRole<HTMLInputElement>('spinbutton', { name: /Peso/ });
  const before = weight!.value;
  // Replaces the weight, sends it with Enter and answers the question that follows. The weight
  // isn't stored before the answer, so each call must name the button to press.
  const type = async (value: string, answer: string) => {
    await user.clear(weight!);
    await user.type(weight!, `${value}{Enter}`);
    const question = await screen.findByRole('alertdialog');
    expect(question.textContent).toContain('“Aprovado” pode passar a “Reprovado”');
    await user.click(within(question).getByRole('button', { name: answer }));
  };
  await type('7', 'Cancelar');
  // Cancel has to bring back the number that the input showed before, not leave the rejected 7 in
  // it.
  await waitFor(() => expect(weight!.value).toBe(before));
  await type('8', 'Confirmar');
  await waitFor(() => expect(first!.weight).toBe(8));

  // Without attempts there are no results that a weight could change, so the 9 below is stored
  // without an answer to any question. The editor is left and opened again after this, so that it
  // starts from the changed world.
  company().attempts = company().attempts.filter(({ round_id }) => round_id !== TRIED);
  window.location.hash = '#/menu';
  // Waits until the old editor is gone; otherwise the search for the tab below could find the one
  // that is about to close.
  await waitFor(() => expect(screen.queryByRole('tab')).toBeNull());
  window.location.hash = address('roundV2/edit', `&roundId=${TRIED}`);
  await user.click(await screen.findByRole('tab', { name: /^Atividades/ }));
  // Backspace removes the single digit 8 stored above, so the input holds 9 and not 89.
  await user.type((await screen.findAllByRole('spinbutton', { name: /Peso/ }))[0]!, '{Backspace}9{Enter}');
  await waitFor(() => expect(first!.weight).toBe(9));
});

test('Confirm, pressed right after another weight was typed, waits for the answer about results', async () => {
  const { round } = findRound(company(), TRIED);
  const [first] = round.activities;
  const user = openAdministration(world, 'marina', address('roundV2/edit', `&roundId=${TRIED}`));
  await user.type(await screen.findByRole('textbox', { name: /^Nome/ }), '!');
  await user.click(screen.getByRole('tab', { name: /^Atividades/ }));
  const [weight] = await screen.findAllByRole('spinbutton', { name: /Peso/ });
  const confirm = async (answer: string) => {
    await user.type(weight!, '7');
    // Holds the mouse button down without letting go, which moves the focus away from the weight
    // before the click is complete.
    await user.pointer({ keys: '[MouseLeft>]', target: screen.getByTestId('Modal__BtnConfirm') });
    // Gives a question that opens too early the time to appear. It may come only after the button
    // is released, since a dialog in between could keep the click from reaching Confirm.
    await new Promise((resolve) => setTimeout(resolve, 50));
    expect(screen.queryByRole('alertdialog')).toBeNull();
    await user.pointer('[/MouseLeft]');
    await user.click(within(await screen.findByRole('alertdialog')).getByRole('button', { name: answer }));
  };
  // Read from the stored activity before anything is typed into the weight.
  const { weight: before } = first!;
  await confirm('Cancelar');
  await waitFor(() => expect(weight).toHaveProperty('value', String(before)));
  // A no stops the whole save: the exclamation mark typed into the name isn't stored either.
  expect([first!.weight, round.name.endsWith('!')]).toEqual([before, false]);

  await confirm('Confirmar');
  await waitFor(() => expect(window.location.hash).toBe('#/menu'));
  // Typing adds the 7 behind the number that came back after the no, so a weight of 1, for
  // instance, would become 17. This time the name is stored along with it.
  expect([first!.weight, round.name.endsWith('!')]).toEqual([Number(`${before}7`), true]);
});

test('switches for attempts and the stopwatch, pressed twice, give back their numbers', async () => {
  const { round } = findRound(company(), MODULE);
  // Three rules, where switching on without stored ones would put in two, so a switch that fell
  // back to the defaults would show in the count of rows below.
  const attempts = [100, 90, 50].map((percentage_of_score) => ({
    percentage_of_score,
    release_period_in_days: 2,
  }));
  Object.assign(round, { allow_multiple_tries: true, attempts, show_stopwatch: true, limit_time: 300 });
  const user = openAdministration(world, 'marina', address('roundV2/edit', `&roundId=${MODULE}`));
  const open = async (tab: string, name: RegExp) => {
    await user.click(await screen.findByRole('tab', { name: tab }));
    return screen.findByRole('switch', { name });
  };
  const timer = await open('Geral', /cronômetro/i);
  // A double click presses the switch twice, off and on again, so it ends as it began.
  await user.dblClick(timer);
  const tries = await open('Tentativas', /^Permitir novas tentativas/);
  await user.dblClick(tries);
  expect(await screen.findAllByRole('spinbutton', { name: /^\d\./ })).toHaveLength(3);
  // This third press leaves further attempts switched off. The save then keeps only the first
  // rule, with its two days, while the time limit of 300 is still there from the double click
  // before.
  await user.click(tries);
  await user.click(screen.getByTestId('Modal__BtnConfirm'));
  await waitFor(() => expect(round).toMatchObject({ attempts: attempts.slice(0, 1), limit_time: 300 }));
});

test('each new module’s editor opens on the first tab, and needs a track', async () => {
  const user = openAdministration(world, 'marina', address('round/all'));
  const count = roundsOfTrack().length;
  // Two modules are made in the same session, and the first editor is confirmed on the tab
  // Tentativas. The second one would open there too if the chosen tab outlived its editor.
  for (const made of [1, 2]) {
    await user.click(await screen.findByTestId('RoundList__BtnAdd'));
    await screen.findByRole('tab', { name: 'Geral', selected: true });
    await user.click(screen.getByRole('tab', { name: 'Tentativas' }));
    await user.click(screen.getByTestId('Modal__BtnConfirm'));
    await waitFor(() => expect(roundsOfTrack()).toHaveLength(count + made));
  }
  // This address has no trackId, so the editor asks for a track first and offers no button to
  // confirm.
  window.location.hash = '#/menu?editor=roundV2/add&competitionId=201';
  await screen.findByText('Escolha primeiro: Trilha');
  await waitFor(() => expect(screen.queryByTestId('Modal__BtnConfirm')).toBeNull());
});

test.each(['round/edit', 'roundV2/edit'])(
  '%s opens a link with the form for links, though the address doesn’t say that it is one',
  async (command) => {
    const { round: link } = findRound(company(), LINK);
    // Written out instead of built with address, which would add a competition and a track. The
    // editor has only the module's id from which to find out that it is a link.
    const user = openAdministration(world, 'marina', `#/menu?editor=${command}&roundId=${LINK}`);
    const name = await screen.findByRole('textbox', { name: /^Nome/ });
    expect(name).toHaveProperty('value', link.name);
    await user.type(name, '!');
    await user.click(screen.getByTestId('Modal__BtnConfirm'));
    await waitFor(() => expect(link.name).toMatch(/!$/));
    // The save of the new name must not lose the target of the link.
    expect(link.link).toBeTruthy();
  },
);

test('a module stored without rules for attempts shows the first attempt, and a save adds no rules', async () => {
  changeSetting(company().settings, 'enable_new_environment_screen', { enabled: false });
  const { round } = findRound(company(), MODULE);
  const body = { result: { ...round, attempts: null } };
  // Replaces only the answer to loading the module and leaves the stored record alone. The null
  // expected at the end therefore has to come from what the save sends.
  world.sandbox.faults.add({ on: `GET /api/*/rounds/notRecurrents/${MODULE}`, status: 200, times: 9, body });
  const user = openAdministration(world, 'marina', address('round/edit', `&roundId=${MODULE}`));
  await user.click(await screen.findByRole('tab', { name: 'Avançado' }));
  // The 100 is the percentage of FIRST_TRY, which the form shows in place of the missing rules.
  expect(await screen.findByRole('spinbutton', { name: /^1\./ })).toHaveProperty('value', '100');
  await user.click(screen.getByTestId('Modal__BtnConfirm'));
  await waitFor(() => expect(round.attempts).toBeNull());
});

test('a rule that is filled in in the classic editor applies, though the V2 editor had switched it off', async () => {
  changeSetting(company().settings, 'enable_new_environment_screen', { enabled: false });
  const { round } = findRound(company(), MODULE);
  // Switches off both the bonus and the stopwatch, so that the test can tell the rule that is
  // filled in from the one that is left alone.
  Object.assign(round, { enable_coin_bonus: false, number_of_coins: '', show_stopwatch: false });
  const user = openAdministration(world, 'marina', address('round/edit', `&roundId=${MODULE}`));
  await user.click(await screen.findByRole('tab', { name: 'Avançado' }));
  await user.type(await screen.findByRole('spinbutton', { name: /^Bônus de moedas/ }), '5');
  await user.click(screen.getByTestId('Modal__BtnConfirm'));
  await waitFor(() => expect(round.number_of_coins).toBe('5'));
  // Typing a number of coins switches their bonus on with the save, while the stopwatch, which
  // nobody touched, stays off.
  expect([round.enable_coin_bonus, round.show_stopwatch]).toEqual([true, false]);
});

// Both rows must end with the same percentages, 70, 85 and 100, whether the module starts with no
// scores at all or with three zeros.
test.each([
  ['had none', { show_stars: true, scores: null }],
  ['had its stars switched off in the V2 editor', { show_stars: false, scores: [0, 0, 0] }],
])(
  'a module that %s gets the usual percentages for its stars in the classic editor, so that not every score passes',
  async (_, stored) => {
    changeSetting(company().settings, 'enable_new_environment_screen', { enabled: false });
    const { round } = findRound(company(), MODULE);
    Object.assign(round, stored);
    const user = openAdministration(world, 'marina', address('round/edit', `&roundId=${MODULE}`));
    await user.type(await screen.findByRole('textbox', { name: /^Nome/ }), '!');
    await user.click(screen.getByRole('tab', { name: 'Avançado' }));
    const stars = await screen.findByRole<HTMLInputElement>('checkbox', { name: /^Habilitar desempenho/ });
    // Clicking a box that is already ticked would switch the stars off, so only an empty one is
    // clicked.
    if (!stars.checked) await user.click(stars);
    await user.click(screen.getByTestId('Modal__BtnConfirm'));
    await waitFor(() => expect(round).toMatchObject({ show_stars: true, scores: [70, 85, 100] }));
  },
);

test('an end that is already past asks before the save, but only if it is new', async () => {
  const { round } = findRound(company(), MODULE);
  // Stored before the editor opens, so this past end is no change made in the form, and the first
  // save goes through without a question.
  round.end_date = '31/12/2020 23:59';
  round.start_date = '01/12/2020 08:00';
  const edit = address('roundV2/edit', `&roundId=${MODULE}`);
  const user = openAdministration(world, 'marina', edit);
  const name = () => screen.findByRole('textbox', { name: /^Nome/ });
  await user.type(await name(), '!');
  await user.click(screen.getByTestId('Modal__BtnConfirm'));
  await waitFor(() => expect(round.name).toMatch(/!$/));
  // The hash must be back at the menu first: setting it to the same address again would cause no
  // hashchange, and the editor wouldn't open a second time.
  await waitFor(() => expect(window.location.hash).toBe('#/menu'));

  window.location.hash = edit;
  await name();
  // Sets the whole value in one step instead of key by key. The input takes the year first, while
  // the module stores the day first, so 2020-12-30T23:59 is expected as 30/12/2020 23:59.
  fireEvent.change(screen.getByLabelText(/^Data de término/), { target: { value: '2020-12-30T23:59' } });
  await user.click(screen.getByTestId('Modal__BtnConfirm'));
  const question = await screen.findByRole('alertdialog');
  expect(question.textContent).toContain('O fim deste módulo já passou.');
  await user.click(within(question).getByRole('button', { name: 'Confirmar' }));
  await waitFor(() => expect(round.end_date).toBe('30/12/2020 23:59'));
});

test.each([
  ['round/edit', 'Avançado'],
  ['roundV2/edit', 'Geral'],
])('%s shows a prerequisite that was switched off, because it still locks learners', async (command, tab) => {
  const { round } = findRound(company(), MODULE);
  const first = findRound(company(), TRIED).round;
  // Stored as text although the id is a number, which is also how the option's value is compared
  // below.
  round.prerequisite = String(TRIED);
  first.status = false;
  const user = openAdministration(world, 'marina', address(command, `&roundId=${MODULE}`));
  await user.click(await screen.findByRole('tab', { name: tab }));
  const option = await screen.findByRole<HTMLOptionElement>('option', { name: /\(inativo\)$/ });
  // The inactive module must be both listed and selected, or the form would look as if nothing
  // locked the module.
  expect([option.value, option.selected]).toEqual([String(TRIED), true]);
});

test('an administrator who keeps their own bonus of coins also switches it on again', async () => {
  const { round } = findRound(company(), MODULE);
  Object.assign(round, { enable_coin_bonus: true, number_of_coins: '30' });
  const user = openAdministration(world, 'marina', address('roundV2/edit', `&roundId=${MODULE}`));
  // Typing adds the 0 behind the stored 30, which makes 300.
  await user.type(await screen.findByRole('spinbutton', { name: /^Moedas/ }), '0');
  // Changes the stored module behind the open editor, as a save by somebody else would. This has
  // to happen after the editor has loaded the 30 and before Confirm, so that the save meets other
  // values than the form started from.
  Object.assign(round, { enable_coin_bonus: false, number_of_coins: '' });
  await user.click(screen.getByTestId('Modal__BtnConfirm'));
  await user.click(await screen.findByRole('button', { name: 'Manter a minha' }));
  // Keeping the 300 must bring the switch back as well, though only the number was typed;
  // otherwise the bonus would be stored but stay off.
  await waitFor(() => expect(round).toMatchObject({ enable_coin_bonus: true, number_of_coins: '300' }));
});
