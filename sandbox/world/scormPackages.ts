import { uniq } from 'es-toolkit';
import type { ApiClient } from '../../src/admin/connections/apiClients';
import { groupsOfPerson } from './groups';
import type { Instance } from './instance';
import type { Person } from './people';
import { BY_ANOTHER_SYSTEM } from './registerKeys';
import { chooseTracks } from './trackChoice';
import { profilesIn, type TrackProfile } from './trackProfiles';

/** What another system's learners are given who come by a package. */
export interface PackageGifts {
  group_ids: number[];
  tracks: Pick<TrackProfile, 'track_id' | 'game_profile_id'>[];
}

/** A client of a company's. One that has gifts is a package: it signs in their learners, and can do nothing else. */
export type StoredClient = ApiClient & { gives?: PackageGifts };

/** Adds a package's groups and tracks to those that a person has already. */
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
