/*
 * Plays the track pages as a learner would, against a sandbox that stands in for the service. Each
 * test gets a new world, changes its modules and people first where needed, and then calls `open`,
 * which renders `Track` among plain headings that mark the other pages. Faults added to the
 * sandbox make requests fail, lose their response or wait. The tests then check what the learner
 * sees, the address, the store or the sandbox's own records.
 */
import { screen, waitFor, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { hasFreeColleague } from '~/core/round/challenges';
import { selectIdentity } from '~/core/store/auth';
import { selectServiceError } from '~/core/store/services';
import { memberOf } from '../../../sandbox/world/environments';
import { addJob } from '../../../sandbox/world/jobs';
import { findRound } from '../../../sandbox/world/rounds';
import { openScreens } from '../../../tests/openScreens';
import { giveWaitingTry } from '../../../tests/waitingTry';
import { startWorld } from '../../../tests/world';
// Importing the intro here saves each test from waiting for the intro's file.
import './ActivityIntro';
import { Track } from './Track';

type World = Awaited<ReturnType<typeof startWorld>>;
let world: World;
// A new world for each test keeps changed modules, added duels and faults from reaching the next
// one.
beforeEach(async () => {
  world = await startWorld();
});
// Undoes the faked user agent and timers, which would otherwise last into the next test. Returning
// the result of `close` lets Vitest wait for it if it is a promise.
afterEach(() => {
  vi.restoreAllMocks();
  vi.useRealTimers();
  return world.close();
});

/** Opens a track from the list of environments. */
function open(address: string) {
  // Both addresses of `Track` are needed: the one without a track redirects to the one with it.
  const routes = [
    { path: '/menu', element: <h1>Ambientes</h1> },
    { path: '/home', element: <h1>Início</h1> },
    { path: '/competition/:competitionId', element: <Track /> },
    { path: '/competition/:competitionId/track/:trackId', element: <Track /> },
    { path: '/competition/:competitionId/round/:roundId/:attemptId', element: <h1>Módulo</h1> },
  ];
  // The list of environments comes first in the history, so that Back from the track has a page to
  // lead to.
  return openScreens({ world, routes, addresses: ['/menu', address] });
}

// A single step back must reach the list. If the redirect to the main track added an entry instead
// of replacing one, Back would land on `/competition/201` and be redirected to the track again.
test('opening an environment shows its main track, and Back leaves the environment', async () => {
  const { router } = await open('/competition/201');
  await screen.findByRole('heading', { name: 'Origem e colheita' });
  expect(router.state.location.pathname).toBe('/competition/201/track/20101');
  await router.navigate(-1);
  expect(await screen.findByRole('heading', { name: 'Ambientes' })).toBeTruthy();
});

test('an environment without tracks leads home and says why', async () => {
  await open('/competition/204');
  await screen.findByRole('heading', { name: 'Início' });
  // The alert can come later than the home page, because its text is translated asynchronously
  // before it is shown.
  await waitFor(() => expect(world.store.getState().ui.alert?.message).toMatch(/Não existem trilhas/));
});

test('a track offers no certificate while the service doesn’t say whether one is due', async () => {
  // Only this request fails. The modules still appear, as the button awaited below shows.
  world.sandbox.faults.add({ on: 'GET /api/*/tracks/v2', status: 500 });
  await open('/competition/202/track/20201');
  await screen.findByRole('button', { name: /Fechar o pedido/ });
  // Waits until the failure has reached the store. Without this, the check for the missing
  // certificate could pass merely because the answer was still on its way.
  await waitFor(() => expect(selectServiceError(world.store.getState(), 'tracks').message).toBeTruthy());
  expect(screen.queryByText('Imprimir certificado')).toBeNull();
});

test('a learner whose certificate could not be loaded tries again, and can print the certificate', async () => {
  world.sandbox.faults.add({ on: 'GET /api/*/tracks/v2', status: 400 });
  const { user } = await open('/competition/213/track/21301');
  await screen.findByText('Não foi possível carregar o certificado.');
  // Must come before the click, so that the second request meets a working service.
  world.sandbox.faults.clear();
  await user.click(screen.getByRole('button', { name: 'Tentar de novo' }));
  await screen.findByRole('button', { name: 'Imprimir certificado' });
});

// Each row gives the end of the test's name, the track to open, the module's button and the start
// of the address expected after the click.
test.each([
  ['that has nothing to say before it is played', '202/track/20201', /Fechar o pedido/, '202/round/2020104'],
  ['whose intro cannot be loaded', '201/track/20102', /Duelo de torradores/, '201/round/2010205'],
])('a module %s opens at once', async (_, track, name, round) => {
  world.sandbox.faults.add({ on: 'GET /ws/getRound.aspx', status: 500 });
  const { router, user } = await open(`/competition/${track}`);
  await user.click(await screen.findByRole('button', { name }));
  await screen.findByRole('heading', { name: 'Módulo' });
  // The number of the attempt is left open, because the test is only about reaching the right
  // module.
  expect(router.state.location.pathname).toMatch(new RegExp(`^/competition/${round}/\\d+$`));
});

test('pictures that the assistant still makes appear once they are done', async () => {
  // Fakes nothing but `setInterval`. Promises and `setTimeout` keep running, so the requests and
  // the waiting helpers still work.
  vi.useFakeTimers({ toFake: ['setInterval'] });
  const { world: all, clock } = world.sandbox;
  const instance = all.instances[0]!;
  // Turns the track into a gallery and takes the module's picture away, so that the picture can
  // only come from the job added below.
  const { round, track } = findRound(instance, 2020101);
  track.record.type_id = 'gallery';
  round.thumbnail = '';
  const order = { part: 'picture', competition_id: 202, round_id: round.round_id } as const;
  // The job is to take 60 seconds on the sandbox's clock, counted from now.
  const asked = { instance, person: instance.people[0]!, now: clock.now(), seconds: 60 };
  addJob(all, { ...asked, kind: 'training', order });
  await open('/competition/202/track/20201');
  await screen.findByText(/^Finalizando a criação/);
  // A function, because the images must be read anew at each check.
  const pictures = () => [...document.images].map(({ src }) => src).join();
  expect(pictures()).not.toContain('round-background');
  // Takes the sandbox past the end of the job. This clock is separate from the page's timers,
  // which are advanced on their own below.
  clock.advance(120_000);
  // Advances the clock in small steps, because the page may start its timer only after the first step.
  await vi.waitFor(() => {
    // Lets the page's interval fire, so that it asks again and finds the job done.
    vi.advanceTimersByTime(5000);
    expect(pictures()).toContain('round-background');
  });
});

// Both tracks match the same route, so `Track` stays mounted when the address changes. The
// introduction would therefore stay open if nothing closed it on a change of track.
test('a module’s introduction closes when Back leads to another track', async () => {
  const { router, user } = await open('/competition/201/track/20101');
  await screen.findByRole('heading', { name: 'Origem e colheita' });
  await router.navigate('/competition/201/track/20102');
  await user.click(await screen.findByRole('button', { name: /Curvas de torra/ }));
  await screen.findByRole('dialog', { name: 'Curvas de torra' });
  await router.navigate(-1);
  await screen.findByRole('heading', { name: 'Origem e colheita' });
  // The heading of the other track can appear before the dialog has gone, hence the wait.
  await waitFor(() => expect(screen.queryByRole('dialog', { name: 'Curvas de torra' })).toBeNull());
});

test('a module that waits for another one opens without beginning its attempt', async () => {
  const attempt = giveWaitingTry(world, 2010208);
  const { user, router } = await open('/competition/201/track/20102');
  await user.click(await screen.findByRole('button', { name: /Sozinho no torrador/ }));
  await screen.findByRole('heading', { name: 'Módulo' });
  // The address ends in 0 where a module that starts has the number of its attempt.
  expect(router.state.location.pathname).toBe('/competition/201/round/2010208/0');
  // Checks the sandbox's own record: opening the page must not have set the time of the start.
  expect(attempt.started_at).toBeNull();
});

test('on a phone, a tap on a module opens its details, and the button there starts it', async () => {
  // Must come before `open`, because the cards ask `isTouchDevice` while they render.
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('Android');
  const { user } = await open('/competition/201/track/20102');
  const card = await screen.findByRole('button', { name: /Duelo de torradores/ });
  await user.click(card);
  const info = await screen.findByRole('dialog', { name: 'Duelo de torradores' });
  // The card closes its information and takes the focus back before it starts the module. The
  // introduction that opens next can therefore return the focus to the card.
  await user.click(within(info).getByRole('button', { name: 'Confirmar' }));
  await user.click(await screen.findByRole('button', { name: 'Voltar' }));
  // Would fail if the focus had still been inside the details when the introduction opened,
  // because that element no longer exists.
  expect(document.activeElement).toBe(card);
});

test('a learner finds a colleague and challenges them, though an older search answers last', async () => {
  const { router, user } = await open('/competition/201/track/20102');
  await user.click(await screen.findByRole('button', { name: /Duelo de torradores/ }));
  await user.click(await screen.findByRole('button', { name: 'Desafiar um colega' }));
  // While the learner is choosing a colleague, the button to start is not offered.
  expect(screen.queryByRole('button', { name: 'Iniciar módulo' })).toBeNull();

  // The response to a search for "a", which lacks Tomás Leal, arrives after the response for "al" and must
  // not replace it.
  const older = world.sandbox.faults.hold('GET /ws/getUsersToChallenge.aspx');
  await user.type(await screen.findByPlaceholderText('Digite o nome de um colega'), 'al');
  await screen.findByText(/^Tomás/);
  await older.release();
  // A late answer that is rightly ignored changes nothing on the page, so there is nothing to wait
  // for. The pause gives a wrong replacement time to show itself.
  await new Promise((resolve) => setTimeout(resolve, 50));
  await user.click(screen.getByText(/^Tomás/));

  // The first sending fails. The second click, with no new choice of a colleague, shows that the
  // choice survived the error.
  world.sandbox.faults.add({ on: 'GET /ws/setChallenge.aspx', status: 500 });
  await user.click(screen.getByRole('button', { name: 'Enviar desafio' }));
  await waitFor(() => expect(world.store.getState().ui.notifications[0]?.type).toBe('error'));
  await user.click(screen.getByRole('button', { name: 'Enviar desafio' }));
  expect(await screen.findByRole('heading', { name: 'Desafio enviado' })).toBeTruthy();

  await user.click(screen.getByRole('button', { name: 'Iniciar módulo' }));
  expect(router.state.location.pathname).toMatch(/^\/competition\/201\/round\/2010205\/\d+$/);
});

test('a challenge whose response was lost is found again, and the learner can start the module', async () => {
  const { instances } = world.sandbox.world;
  // Makes the challenge a condition for starting, so the button to start tells whether the page
  // knows of the challenge.
  findRound(instances[0]!, 2010205).round.challenge.is_challenge_required = true;
  const { user } = await open('/competition/201/track/20102');
  await user.click(await screen.findByRole('button', { name: /Duelo de torradores/ }));
  await user.click(await screen.findByRole('button', { name: 'Desafiar um colega' }));
  await user.type(await screen.findByPlaceholderText('Digite o nome de um colega'), 'toma');
  await user.click(await screen.findByText(/^Tomás/));

  // Counted before the first sending, so that the last check can tell whether two clicks made one
  // duel or two.
  const before = instances[0]!.duels.length;
  // The sandbox records the duel, but its response never arrives. `getRound` fails as well, so the
  // first click ends in an error and without a button to start.
  world.sandbox.faults.add({ on: 'GET /ws/setChallenge.aspx', lose: true });
  world.sandbox.faults.add({ on: 'GET /ws/getRound.aspx', status: 500 });
  const send = screen.getByRole('button', { name: 'Enviar desafio' });
  await user.click(send);
  await waitFor(() => expect(world.store.getState().ui.notifications[0]?.type).toBe('error'));
  expect(screen.queryByRole('button', { name: 'Iniciar módulo' })).toBeNull();
  await user.click(send);
  await screen.findByRole('button', { name: 'Iniciar módulo' });
  // The second click must find the recorded duel and not add another: with 3 duels before, there
  // must be 4 now, not 5.
  expect(instances[0]!.duels).toHaveLength(before + 1);
});

test('a learner starts a module without the required challenge if nobody is left to challenge', async () => {
  const instance = world.sandbox.world.instances[0]!;
  const { round } = findRound(instance, 2010205);
  round.challenge.is_challenge_required = true;
  // Leaves out the first person and keeps the ids of all others.
  const [, ...others] = instance.people.map(({ user_id }) => user_id);
  // Replaces all duels with one for each of the others in this module. Each is both challenger and
  // challenged in it, which is enough to make them unavailable.
  instance.duels = others.map((id) => ({
    ...{ challenge_id: id, round_id: round.round_id, challenger_id: id, challenged_id: id },
    registration_date: '',
  }));
  const { user } = await open('/competition/201/track/20102');
  await user.click(await screen.findByRole('button', { name: /Duelo de torradores/ }));
  // The page must say that nobody is free, and still offer the start although the challenge is
  // required.
  await screen.findByRole('heading', { name: 'Não há colegas disponíveis para desafiar.' });
  await user.click(screen.getByRole('button', { name: 'Iniciar módulo' }));
  await screen.findByRole('heading', { name: 'Módulo' });
});

test('a required challenge stays required if the free colleagues come after a hundred others', async () => {
  const instance = world.sandbox.world.instances[0]!;
  const { round, environment } = findRound(instance, 2010205);
  const colleague = instance.people.find(({ name }) => name.startsWith('Tomás'))!;
  // Makes 100 copies of the colleague with the ids 900000 to 900099.
  const busy = Array.from({ length: 100 }, (_, place) => ({ ...colleague, user_id: 900_000 + place }));
  // Putting the copies in front means that the first hundred people are all busy, and a search
  // that stopped there would find nobody.
  instance.people.unshift(...busy);
  for (const { user_id } of busy) {
    // Each copy also needs a membership of the environment and a duel in this module. Without them
    // it would not be a busy colleague there.
    environment.members.push({ ...memberOf(environment, colleague)!, user_id });
    const duel = { challenge_id: user_id, challenger_id: user_id, challenged_id: user_id };
    instance.duels.push({ ...duel, round_id: round.round_id, registration_date: '' });
  }
  await open('/competition/201/track/20102');
  const { userId } = selectIdentity(world.store.getState());
  // Asks the search directly and not through the page, because its answer decides whether the
  // challenge stays required.
  const looking = hasFreeColleague('aurora', userId, 201, round.round_id);
  await expect(world.store.dispatch(looking)).resolves.toBe(true);
});

// With one try, nothing is left to do, and the text says that the module cannot be reviewed. With
// two, the second try is announced.
test.each([
  { tries: 1, says: /não pode revê-lo/ },
  { tries: 2, says: /Tentativa 2 de 2/ },
])(
  'the introduction of a failed module without a review, with $tries tries, says what is possible',
  async ({ tries, says }) => {
    const { round } = findRound(world.sandbox.world.instances[0]!, 2010103);
    const attempts = Array(tries).fill({ percentage_of_score: 100, release_period_in_days: 0 });
    // One try gives false and two give true, in step with the length of `attempts`.
    const allow_multiple_tries = tries > 1;
    Object.assign(round, { attempts, allow_multiple_tries, allow_review_after_finishing_mission: false });
    const { user } = await open('/competition/201/track/20101');
    await user.click(await screen.findByRole('button', { name: /Colheita seletiva/ }));
    // The message may come in a dialog or as an alert. The alert counts only while no dialog is
    // open.
    const said = () => screen.queryByRole('dialog')?.textContent ?? world.store.getState().ui.alert?.message;
    await waitFor(() => expect(said()).toMatch(says));
  },
);
