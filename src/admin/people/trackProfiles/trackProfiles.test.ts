import { expect, test } from 'vitest';
import { steppedProfile } from './gameProfiles';
import { offeredEnvironments, takenTracks, withProfile } from './trackProfiles';

const offeredTrack = (track_id: number, competition_id?: number) => ({
  track_id,
  description: `Track ${track_id}`,
  competition_tracks: competition_id ? [{ competition_id, competition_name: `E${competition_id}` }] : [],
});

test('stepping through a track’s profiles goes round in both directions', () => {
  const round = [null, 1, 2, 3, null] as const;
  for (const [place, id] of round.slice(0, 4).entries()) {
    expect(steppedProfile(id, 1)).toBe(round[place + 1]);
    expect(steppedProfile(round[place + 1]!, -1)).toBe(id);
  }
});

test('tracks are grouped by environment, with the person’s profile in each', () => {
  const given = { last_update_origin: 2, game_profile_id: 1 } as const;
  const profiles = [
    { ...given, track_id: 11, updated_by: 7 },
    // Target audience 8 gave this profile but no longer exists, so the track is not locked.
    { ...given, track_id: 12, updated_by: 8 },
    { track_id: 99, game_profile_id: 3 } as const,
  ];
  const offered = [offeredTrack(21, 2), offeredTrack(11, 1), offeredTrack(12, 1), offeredTrack(30)];
  const found = offeredEnvironments(offered, profiles, [{ targetAudienceId: 7 }]);
  expect(
    found.map(({ competition_id, tracks }) => [
      competition_id,
      ...tracks.map(({ track_id, game_profile_id, isLocked }) => [track_id, game_profile_id, isLocked]),
    ]),
  ).toEqual([
    [1, [11, 1, true], [12, 1, false]],
    [2, [21, null, false]],
  ]);

  const others = [...profiles, { ...given, track_id: 98 }];
  expect(takenTracks(others, offered).map(({ track_id }) => track_id)).toEqual([11, 12, 98]);
});

test('a track’s profile that was changed back isn’t saved, and a saved one keeps its history', () => {
  const saved = [{ track_id: 11, game_profile_id: 2, last_update_origin: 1, updated_by: 102 } as const];
  const changed = withProfile(saved, [11, 12], 3);
  expect(changed).toEqual([
    { ...saved[0], game_profile_id: 3 },
    { track_id: 12, game_profile_id: 3 },
  ]);
  expect(withProfile(withProfile(changed, [12], null), [11], 2)).toEqual(saved);
});
