import { uniq } from 'es-toolkit';
import type { ApiClient } from '../../src/admin/connections/apiClients';
import { groupsOfPerson } from './groups';
import type { Instance } from './instance';
import type { Person } from './people';
import { BY_ANOTHER_SYSTEM } from './registerKeys';
import { chooseTracks } from './trackChoice';
import { profilesIn, type TrackProfile } from './trackProfiles';

/** Groups and tracks for learners who come from another system through a package. */
export interface PackageGifts {
  group_ids: number[];
  tracks: Pick<TrackProfile, 'track_id' | 'game_profile_id'>[];
}

/** An API client. Clients with `gives` belong to a package and can only sign in its learners. */
export type StoredClient = ApiClient & { gives?: PackageGifts };

/** Adds a package's groups and tracks to those of a person. */
export function giveByPackage(
  instance: Instance,
  person: Person,
  { group_ids, tracks }: PackageGifts,
  now: Date,
) {
  const before = person.groups.map(({ group_id }) => group_id);
  person.groups = groupsOfPerson(instance, uniq([...before, ...group_ids]));
  const taken = instance.environments.flatMap((environment) => profilesIn(environment, person.user_id));
  const added = tracks.filter(({ track_id }) => !taken.some((one) => one.track_id === track_id));
  chooseTracks(instance, person, [...taken, ...added], {
    last_update_origin: BY_ANOTHER_SYSTEM,
    last_update_date: now.toISOString(),
    updated_by: null,
  });
}
