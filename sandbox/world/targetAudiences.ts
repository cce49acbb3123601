import type { TargetAudience } from '../../src/admin/audience/targetAudiences';
import { peopleMatching } from './criteria';
import { tracksOfGroups } from './environmentGroups';
import type { Instance } from './instance';
import { type Person, presentPeople } from './people';
import { chooseTracks } from './trackChoice';
import { profilesIn, type TrackProfile } from './trackProfiles';

const BY_AUDIENCE = 2;

/** People who match an audience's criteria; nobody if there are no criteria. */
export const peopleOf = (instance: Instance, audience: Pick<TargetAudience, Criteria>): Person[] =>
  audience.criterion_target_audience.length
    ? peopleMatching(instance, {
        add: audience.criterion_target_audience,
        exception: audience.criterion_target_audience_exception,
      })
    : [];
type Criteria = 'criterion_target_audience' | 'criterion_target_audience_exception';

const isGivenBy =
  ({ target_audience_id }: TargetAudience) =>
  ({ last_update_origin, updated_by }: TrackProfile) =>
    last_update_origin === BY_AUDIENCE && updated_by === target_audience_id;

/**
 * A copy of the company without the tracks that the audience has given its people. Shows who would match the
 * audience if it had given none.
 */
const withoutTracksOf = (instance: Instance, audience: TargetAudience): Instance => ({
  ...instance,
  environments: instance.environments.map((environment) => ({
    ...environment,
    members: environment.members.flatMap((member) => {
      const tracks = member.tracks?.filter((track) => !isGivenBy(audience)(track));
      return tracks?.length === 0 ? [] : [{ ...member, tracks }];
    }),
  })),
});

/**
 * Gives an audience's tracks to its people, if their groups allow them. People who have left the audience
 * lose the tracks.
 */
export function applyAudience(instance: Instance, audience: TargetAudience, now: Date) {
  const { target_audience_id, target_audience_track_profile: granted } = audience;
  // An audience of "people who don't take part in track X" may itself give track X. People who got the track
  // stay in the audience.
  const members = new Set(
    [instance, withoutTracksOf(instance, audience)].flatMap((company) => peopleOf(company, audience)),
  );
  for (const person of presentPeople(instance)) {
    const before = instance.environments.flatMap((environment) => profilesIn(environment, person.user_id));
    const kept = before.filter((track) => !isGivenBy(audience)(track));
    if (kept.length === before.length && !members.has(person)) continue;
    const groups = person.groups.map(({ group_id }) => group_id);
    const offered = new Set(tracksOfGroups(instance, groups).map(({ track_id }) => track_id));
    const given = members.has(person) ? granted.filter(({ track_id }) => offered.has(track_id)) : [];
    const others = kept.filter(({ track_id }) => !given.some((track) => track.track_id === track_id));
    chooseTracks(
      instance,
      person,
      [...others, ...given.map(({ track_id, profile_id }) => ({ track_id, game_profile_id: profile_id }))],
      {
        last_update_origin: BY_AUDIENCE,
        last_update_date: now.toISOString(),
        updated_by: target_audience_id,
      },
    );
  }
}

/** Gives people the tracks of their target audiences. */
export function applyAudiences(instance: Instance, now: Date) {
  for (const audience of instance.target_audiences) applyAudience(instance, audience, now);
}
