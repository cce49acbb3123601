/*
 * Opens lists and editors of the administration with records whose list fields are null, and
 * expects each to show the record's name. A case gives the editor's command in the address, the
 * path that the service is asked for and the record it answers with. Every test gets a world of
 * its own, which is closed afterwards.
 */
import { screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { openAdministration } from '../../tests/openAdministration';
import { startWorld } from '../../tests/world';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

const NAME = 'Sem nada dentro';

test.each([
  ['attributesGroups/all', 'attributeGroups', { name: NAME, status: true, items: null }],
  ['RegisterKey/all', 'registerKeys', { register_key_id: NAME, competitions: null }],
  [
    'targetAudience/edit&targetAudienceId=1',
    'targetAudience/1',
    {
      name: NAME,
      criterion_target_audience: null,
      criterion_target_audience_exception: null,
      target_audience_track_profile: null,
    },
  ],
  [
    'achievement/edit&achievementId=1',
    'achievements/1',
    {
      name: NAME,
      settings: {},
      achievement_competition: null,
      achievement_item_store: { items_avatar: null },
      user_achievements: null,
    },
  ],
  [
    'customGroupRanking/edit&custom_group_ranking_id=1',
    'customGroupRankings/1',
    { name: NAME, ranking_type: 'user', group_ids: null, track_ids: null, round_ids: null },
  ],
  [
    'activity/edit&activityId=33007&activityTypeId=zoom',
    'activities/zoom/33007',
    { title: NAME, zoom_activity: null },
  ],
])('%s opens although the service sends null for an empty list', async (command, path, record) => {
  // The record is both `result` and the only entry of `results`, so that one body serves editors
  // and lists.
  const body = { result: record, results: [record] };
  world.sandbox.faults.add({ on: `GET /api/aurora/${path}`, status: 200, body, times: 9 });
  openAdministration(world, 'marina', `#/menu?editor=${command}`);
  // A list shows the name as text, an editor as the value of an input. Neither query throws when
  // it finds nothing, so the wait goes on until one of them has a match.
  await waitFor(() =>
    expect([...screen.queryAllByText(NAME), ...screen.queryAllByDisplayValue(NAME)]).not.toEqual([]),
  );
});
