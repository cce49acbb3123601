// @vitest-environment node
import { expect, test } from 'vitest';
import type { AudienceCriterion } from '../src/admin/audience/criteria';
import { createSandbox } from './createSandbox';
import { createClient } from './testClient';
import { groupsOfPerson } from './world/groups';
import { findPerson } from './world/people';
import { profilesIn } from './world/trackProfiles';

/**
 * Ids from the seeded company: a group, an environment, a track in it, and a person.
 */
const [SHOPS, HOSPITALITY, TRACK, DAVI] = [12, 202, 20201, 103];

test('people get an audience’s tracks when they enter it, and lose them when they leave it', async () => {
  const sandbox = createSandbox();
  const company = sandbox.world.instances[0]!;
  const { access_token } = sandbox.signIn('aurora', 'ana');
  const criterion = (entity_type_id: string, entity_id: number, target_audience_criteria_type_id: string) =>
    ({ entity_type_id, entity_id, target_audience_criteria_type_id }) as AudienceCriterion;
  // Takes people who are in the shops' group and don't yet take part in the environment. The track
  // it gives is in that same environment.
  company.target_audiences.push({
    target_audience_id: 77,
    name: 'Quem começa nas cafeterias',
    status: true,
    criterion_target_audience: [
      criterion('GR', SHOPS, 'group'),
      criterion('CP', HOSPITALITY, 'competition_not_participate'),
    ],
    criterion_target_audience_exception: [],
    target_audience_track_profile: [{ competition_id: HOSPITALITY, track_id: TRACK, profile_id: 1 }],
  });
  const davi = findPerson(company, DAVI);
  const environment = company.environments.find(({ record }) => record.competition_id === HOSPITALITY)!;
  // Moves the clock, then sends a request whose answer is ignored, and only then reads which
  // tracks Davi has.
  const halfAnHourLater = async () => {
    sandbox.clock.advance(30 * 60 * 1000);
    await createClient(sandbox).get('/api/aurora/users/101', access_token);
    return profilesIn(environment, DAVI).map(({ track_id }) => track_id);
  };

  expect(await halfAnHourLater()).toEqual([]);
  // Kept so that Davi can leave the group again below.
  const before = davi.groups;
  davi.groups = groupsOfPerson(company, [SHOPS]);
  expect(await halfAnHourLater()).toEqual([TRACK]);
  // With the track, Davi now takes part in the environment, which the second criterion excludes.
  // He must keep the track all the same, rather than lose it and get it back in turns.
  expect(await halfAnHourLater()).toEqual([TRACK]);
  davi.groups = before;
  // Once he is out of the group, the track that the audience gave him is gone.
  expect(await halfAnHourLater()).toEqual([]);
});
