// @vitest-environment node
import { expect, test } from 'vitest';
import { createSandbox } from './createSandbox';
import { createClient } from './testClient';
import { createLearner } from './testLearner';
import { findActivity } from './world/activities';
import { findPerson } from './world/people';
import { hasRight } from './world/rights';
import { findRound } from './world/rounds';

const DAY = 24 * 60 * 60 * 1000;
const TOMAS = 112;
/** A track that Tomás has completed. It has to be repeated every 90 days, and opens again 30 days before. */
const TRACK = 21101;
const ENVIRONMENT = 211;
const MODULES = [2110101, 2110102, 2110103];

/** Reads what certificates, reports and pages say about Tomás and the track. */
function watch() {
  // A fixed start keeps the dates in certificates and reports independent of the day on which the
  // tests run.
  const sandbox = createSandbox({ now: new Date('2026-03-02T12:00:00Z') });
  const client = createClient(sandbox);
  const [aurora] = sandbox.world.instances;
  const { track } = findRound(aurora!, MODULES[0]!);
  track.record.enable_track_certificate = true;
  // Signs in anew for each request, so that no request depends on a session from before the clock
  // moved by weeks.
  const marina = () => sandbox.signIn('aurora', 'marina').access_token;
  const ofTomas = async (report: number) => {
    const { body } = await client.get(
      `/api/aurora/reports/legacy/${report}/1/json?trackId=${TRACK}&competitionId=${ENVIRONMENT}`,
      marina(),
    );
    // Gives undefined if Tomás has no row in the report; `reported` passes that on as undefined
    // fields instead of failing.
    return body.find(({ Login }: { Login: string }) => Login === 'tomas');
  };
  return {
    sandbox,
    track,
    tomas: () => createLearner(sandbox, 'tomas', TOMAS),
    send: (method: string, path: string, body?: unknown) =>
      client.send(method, `/api/aurora/${path}`, body, marina()),
    // Finds the track's certificate in Tomás's list and checks that the page reached by its GUID
    // tells the same. If the list has no such certificate, reading the GUID of undefined throws.
    // The last step of the test about deleted attempts relies on that.
    async certificate() {
      const { results } = (await client.get(`/api/aurora/certificates/user/${TOMAS}?take=99`, marina())).body;
      const found = results.find(
        ({ track_id, source_id }: { track_id: number; source_id: string }) =>
          source_id === 'TR' && track_id === TRACK,
      );
      const { body } = await client.get(`/api/certificates/guid/${found.user_certificate_guid}`);
      expect(body.result).toMatchObject(found);
      return found;
    },
    // Combines two reports: 13 gives the day of completion, 14 the day and the status of the
    // repetition. Comparing the whole result with an earlier one shows at once whether either
    // report has moved.
    async reported() {
      const [finished, repeated] = [await ofTomas(13), await ofTomas(14)];
      return { finished: finished?.DataConclusao, repeated: repeated?.Conclusão, status: repeated?.Status };
    },
  };
}

test.each<[how: string, change: (company: ReturnType<typeof watch>) => Promise<unknown>]>([
  ['added', ({ send }) => send('POST', `rounds/duplicate?roundIds=${MODULES[0]}&trackIds=${TRACK}`)],
  [
    'shown',
    async ({ send, track }) => {
      // A deep copy, so that the new module shares no nested data with the first one. It enters
      // the track hidden, and the request below makes it visible, which tests showing a module
      // apart from adding one.
      const hidden = { ...structuredClone(track.rounds[0]!), round_id: 9, visible: false };
      track.rounds.push(hidden);
      await send('PUT', 'rounds/notRecurrents/9', { ...hidden, visible: true });
    },
  ],
])('a module that is %s later is asked for only in the next repetition', async (_, change) => {
  const company = watch();
  const { sandbox, track, certificate, reported, tomas } = company;
  // What was earned before the change. Later steps compare with these values to show that the new
  // module takes nothing away.
  const [earned, told] = [await certificate(), await reported()];
  expect(told).toMatchObject({ finished: told.repeated, status: 'Válido' });
  await change(company);
  // Both changes put their module at the end of the track, so the last one is the new one. The
  // duplicate gets its id from the service, so it has to be read here.
  const added = track.rounds.at(-1)!.round_id;
  expect([await certificate(), await reported()]).toEqual([earned, told]);
  // The environment's progress does count the new module: 3 of 4 done gives 75, while the
  // certificate stays as it was.
  expect(
    (await tomas().api(`/users/${TOMAS}/competitions/${ENVIRONMENT}`)).results[0].percent_of_competition,
  ).toBe(75);

  // After 30 days the three old modules are played again. That doesn't complete the repetition,
  // because the added module is still open, so certificate and reports keep their old dates.
  sandbox.clock.advance(30 * DAY);
  for (const id of MODULES) await tomas().play(id);
  expect([await certificate(), await reported()]).toEqual([earned, told]);
  sandbox.clock.advance(DAY);
  await tomas().play(added);
  // The last module to be finished completes the repetition, so its end becomes the new date of
  // issue.
  expect((await certificate()).issue_date).toBe(sandbox.world.instances[0]!.attempts.at(-1)!.ended_at);
  expect((await reported()).finished).not.toBe(told.finished);
});

test('a failed module renews no certificate that has to be passed, but the track opens again', async () => {
  const { sandbox, track, certificate, reported, tomas } = watch();
  track.record.certificate_view_rule = 'all_rounds_approved';
  const [earned, told] = [await certificate(), await reported()];
  sandbox.clock.advance(30 * DAY);
  const [first, ...others] = MODULES;
  // Fails one module and passes the others. Under the rule `all_rounds_approved` this finishes the
  // repetition without renewing the certificate.
  await tomas().play(first!, false);
  for (const id of others) await tomas().play(id);
  // The clock now stands 89 days after the start. The certificate keeps its first date of issue
  // and has run out, and the report says the same.
  sandbox.clock.advance(59 * DAY);
  expect(await certificate()).toMatchObject({ issue_date: earned.issue_date, status_id: 2 });
  expect(await reported()).toMatchObject({ repeated: told.repeated, status: 'Vencido' });
  // Day 91. A repetition finished on day 30 falls due on day 120 and opens 30 days earlier, on day
  // 90, so the modules can be played once more. This time all are passed.
  sandbox.clock.advance(2 * DAY);
  for (const id of MODULES) await tomas().play(id);
  expect(await certificate()).toMatchObject({ status_id: 1 });
  expect(await reported()).toMatchObject({ status: 'Válido' });
});

test('a certificate stays when other answers become right, and goes with the attempts that earned it', async () => {
  const { sandbox, track, certificate, send } = watch();
  track.record.certificate_view_rule = 'all_rounds_approved';
  const earned = await certificate();
  const aurora = sandbox.world.instances[0]!;
  const { round_id, activities } = track.rounds[0]!;
  // Turns every right choice of the module's activities into a wrong one and the reverse, so that
  // Tomás's stored answers no longer pass.
  for (const { activity_id } of activities)
    for (const choice of findActivity(aurora, activity_id).alternatives)
      choice.is_correct = !choice.is_correct;
  const { activity_id, weight } = activities[0]!;
  const path = `rounds/notRecurrents/${round_id}/activities?reprocessAttempts=true`;
  // Sends an activity that the module already has, with its present weight. The parameter
  // `reprocessAttempts` is what matters: it has the attempts marked again with the flipped
  // answers.
  await send('POST', path, { activity_id, weight });
  // Proves that the attempt was really marked again and now fails. Without this check, an
  // unchanged certificate would prove nothing.
  const attempt = aurora.attempts.find((one) => one.round_id === round_id && one.user_id === TOMAS);
  expect(attempt).toMatchObject({ is_approved: false });
  expect(await certificate()).toEqual(earned);

  await send('DELETE', `rounds/attempts?roundIds=${round_id}`);
  await expect(certificate()).rejects.toThrow();
});

test('a deleted activity takes its own certificates with it, and no others', async () => {
  const sandbox = createSandbox();
  const client = createClient(sandbox);
  const veloz = sandbox.world.instances.find(({ customer_id }) => customer_id === 'veloz')!;
  const { user_id } = veloz.attempts.find(({ ended_at }) => ended_at)!;
  // Hands the first issued certificate to a person who has finished an attempt, and reads the
  // activity from it. `Object.assign` changes the record in the world and returns it.
  const { activity_id } = Object.assign(veloz.issued_certificates[0]!, { user_id });
  // Lets modules give certificates too, so that the person has others besides that of the
  // activity.
  for (const { rounds } of veloz.environments.flatMap(({ tracks }) => tracks))
    for (const round of rounds) round.enable_round_certificate = true;
  const { login } = findPerson(veloz, user_id);
  // Looks for a person by the right that the deletion needs instead of by a fixed login.
  const administrator = veloz.people.find((person) => hasRight(veloz, person, 'activity/edit'))!;
  const { access_token } = sandbox.signIn('veloz', administrator.login);
  const certificates = async () =>
    (await createLearner(sandbox, login, user_id, 'veloz').api(`/certificates/user/${user_id}?take=99`))
      .results;
  // Certificates without an activity have null here and so count as others.
  const isOther = (certificate: { activity_id: number | null }) => certificate.activity_id !== activity_id;
  const others = (await certificates()).filter(isOther);
  // Guards the final comparison: with no other certificates, it would also pass if the deletion
  // removed too many.
  expect(others.length).toBeGreaterThan(0);
  await client.send('DELETE', `/api/veloz/activities?activityIds=${activity_id}`, undefined, access_token);
  expect(await certificates()).toEqual(others);
});
