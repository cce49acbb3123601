import { uniq } from 'es-toolkit';
import type { ApiClient } from '../../src/admin/connections/apiClients';
import { groupsOfPerson } from './groups';
import type { Instance } from './instance';
import type { Person } from './people';
import { BY_ANOTHER_SYSTEM } from './registerKeys';
import { chooseTracks } from './trackChoice';
import { profilesIn, type TrackProfile } from './trackProfiles';

/**
 * Groups and tracks that people get when they open the platform from another learning system, through a SCORM
 * package.
 */
export interface PackageGifts {
  group_ids: number[];
  tracks: Pick<TrackProfile, 'track_id' | 'game_profile_id'>[];
}

/**
 * Credentials with which another system calls the API. With `gives`, they belong to a SCORM package and can
 * only sign in the learners who open it.
 */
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
