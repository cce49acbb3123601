import { newMember } from './environmentGroups';
import { type Environment, memberOf } from './environments';
import type { Instance } from './instance';
import type { Person } from './people';
import { MANAGER, profilesIn, type TrackProfile } from './trackProfiles';

type Chosen = Pick<TrackProfile, 'track_id' | 'game_profile_id'>;

/** Sets a person's tracks in an environment. People without any track leave the environment. */
function chooseIn(environment: Environment, person: Person, tracks: TrackProfile[]) {
  const member = memberOf(environment, person);
  if (!tracks.length) {
    environment.members = environment.members.filter((one) => one !== member);
    return;
  }
  const isManager = tracks.some(({ game_profile_id }) => game_profile_id === MANAGER);
  const choice = { tracks, competition_profile: isManager ? 'gestor' : 'jogador' } as const;
  if (member) Object.assign(member, choice);
  else environment.members.push({ ...newMember(person), ...choice });
}

/**
 * Sets which tracks a person takes, and the person's role in each. Roles that stay the same still name the
 * administrator who set them first.
 */
export function chooseTracks(
  { environments }: Instance,
  person: Person,
  chosen: Chosen[],
  by: Omit<TrackProfile, keyof Chosen>,
) {
  const wanted = new Map(chosen.map(({ track_id, game_profile_id }) => [track_id, game_profile_id]));
  for (const environment of environments) {
    const before = profilesIn(environment, person.user_id);
    const after = environment.tracks.flatMap(({ record: { track_id } }): TrackProfile[] => {
      const game_profile_id = wanted.get(track_id);
      if (!game_profile_id) return [];
      const same = before.find((one) => one.track_id === track_id && one.game_profile_id === game_profile_id);
      return [same ?? { track_id, game_profile_id, ...by }];
    });
    const isChanged = after.length !== before.length || after.some((one) => !before.includes(one));
    if (isChanged) chooseIn(environment, person, after);
  }
}
