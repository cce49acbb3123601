// @vitest-environment node
import { expect, test } from 'vitest';
import { createSandbox } from './createSandbox';
import { createClient } from './testClient';

/**
 * A fixed start, so that only `clock.advance` moves the time on which the jobs depend.
 */
const NOW = new Date('2026-03-02T12:00:00Z');

interface Proposed {
  name: string;
  rounds: { name: string }[];
}

test('the assistant proposes tracks, and fills their modules in its own time', async () => {
  const sandbox = createSandbox({ now: NOW });
  const { access_token } = sandbox.signIn('aurora', 'marina');
  // Creates a client for each request and returns only the body, so a refused request shows up in
  // the later checks rather than here.
  const ask = async (method: string, path: string, body?: unknown) => {
    const client = createClient(sandbox);
    const answer =
      method === 'GET' ? client.get(path, access_token) : client.send(method, path, body, access_token);
    return (await answer).body;
  };
  const send = (message: object) => ask('POST', '/sls/zenu/queue/send', { message });

  const proposal = await ask('POST', '/sls/openai/promptCorporateUniversity', {
    prompt: 'Uma fábrica de móveis com cem pessoas',
  });
  const tracks: Proposed[] = proposal.message.tracks;
  expect(tracks.map(({ name }) => name)).toEqual(['Boas-vindas', 'Segurança no trabalho']);

  const { competition_id } = await ask('POST', '/api/aurora/competitions', { name: 'Academia' });
  const competition = { id: competition_id };
  // Lists the states of the environment's jobs, in the order in which they were sent.
  const status = async () => {
    const jobs: { status: string }[] = await ask(
      'GET',
      `/sls/zenu/queue/training-status?competitionId=${competition_id}`,
    );
    return jobs.map((job) => job.status);
  };
  expect(await status()).toEqual([]);

  const { track_id } = await ask('POST', '/api/aurora/tracks', { competition_id, description: 'Segurança' });
  // The assistant proposed the first module; an administrator named the second.
  for (const name of [tracks[1]!.rounds[0]!.name, 'Lixar e polir']) {
    const round = await ask('POST', '/api/aurora/rounds/notRecurrents', { track_id, name });
    await send({ round, track: { id: track_id }, competition });
    // The activity has no id yet, so 0 is sent; the module is identified by `round`.
    const activities = { activity: { id: 0, name }, round: { id: round.round_id }, competition };
    await send(activities);
    // Clients repeat a request if the connection broke before the response arrived.
    await send(activities);
  }
  // Sending does no work by itself: until the clock moves, all jobs wait.
  expect(new Set(await status())).toEqual(new Set(['PENDING']));

  sandbox.clock.advance(2000);
  // Jobs run one after another: after two seconds the first is done and the second has begun.
  expect((await status()).slice(0, 3)).toEqual(['COMPLETED', 'IN_PROGRESS', 'PENDING']);

  // Makes one job fail: the one in progress, which is the first request for the first module's
  // activities.
  sandbox.faults.add({ on: 'JOB training' });
  sandbox.clock.advance(60_000);
  // Two modules with three messages each make six jobs. The failure doesn't stop the four behind
  // it.
  expect(await status()).toEqual(['COMPLETED', 'FAILED', ...Array(4).fill('COMPLETED')]);

  // The environment created above is the last in the list, and its only track is the new one.
  const track = sandbox.world.instances[0]!.environments.at(-1)!.tracks[0]!;
  for (const { thumbnail, activities } of track.rounds) {
    expect(thumbnail).toContain('/rounds/');
    // The repeated request must not add activities a second time.
    expect(new Set(activities.map(({ activity_id }) => activity_id)).size).toBe(activities.length);
  }
  const titles = track.rounds.map(({ activities }) =>
    activities.map(
      ({ activity_id }) =>
        sandbox.world.instances[0]!.activities.find((activity) => activity.activity_id === activity_id)
          ?.title,
    ),
  );
  // The first module has its activities although one job failed, because the repeated request made
  // them. The second has a name that the library doesn't know, so it gets the general activities.
  expect(titles).toEqual([
    ['Piso molhado', 'Quase acidente'],
    ['Para começar', 'Aprender fazendo', 'Meu próximo passo'],
  ]);
});
