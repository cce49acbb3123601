/*
 * Keeps sign-up keys as ids and resolves them against the instance whenever they are used. For
 * display, `keyRecord` looks up the current names, so a renamed track shows its new name. For a
 * sign-up, `giveByKey` turns the same ids into the person's groups and tracks.
 */
import type { KeyEnvironment, RegisterKey } from '../../src/admin/registerKeys/registerKeys';
import { groupsOfPerson } from './groups';
import type { Instance } from './instance';
import type { Person } from './people';
import { chooseTracks } from './trackChoice';
import { OBLIGED, PLAYER } from './trackProfiles';

export interface StoredKey extends Pick<RegisterKey, 'register_key_id' | 'status'> {
  competitions: KeyEnvironment[];
}

/** Number that marks a track as assigned by another system, in the field `last_update_origin`. */
export const BY_ANOTHER_SYSTEM = 3;

/**
 * A group chosen under several environments appears once: groups 4 and 7 in one and 7 in another
 * give [4, 7].
 */
export const groupIdsOf = ({ competitions }: StoredKey) => [
  ...new Set(competitions.flatMap(({ groups }) => groups.map(({ group_id }) => group_id))),
];

/**
 * A sign-up key in the format of the service, without environments, groups and tracks that have been deleted.
 */
export const keyRecord = (
  { environments, groups }: Instance,
  { competitions, ...key }: StoredKey,
): RegisterKey => ({
  ...key,
  competitions: competitions.flatMap((chosen) => {
    const environment = environments.find(({ record }) => record.competition_id === chosen.competition_id);
    // The empty array makes `flatMap` drop the entry, so a key whose environments are all gone has
    // an empty list.
    if (!environment) return [];
    const groupIds = chosen.groups.map(({ group_id }) => group_id);
    const trackIds = chosen.tracks.map(({ track_id }) => track_id);
    return {
      name: environment.record.name,
      groups: groups.filter(({ group_id }) => groupIds.includes(group_id)).map(({ name }) => ({ name })),
      tracks: environment.tracks
        .filter(({ record }) => trackIds.includes(record.track_id))
        .map(({ record }) => ({ name: record.description })),
    };
  }),
});

/**
 * Replaces the person's groups instead of adding to them. Tracks are matched by id across all
 * environments, whichever one they were chosen under, and ids without a track are skipped. A
 * mandatory track gives the profile `OBLIGED`, another one `PLAYER`.
 */
export function giveByKey(instance: Instance, person: Person, key: StoredKey, now: Date) {
  person.groups = groupsOfPerson(instance, groupIdsOf(key));
  const ids = new Set(key.competitions.flatMap(({ tracks }) => tracks.map(({ track_id }) => track_id)));
  const tracks = instance.environments.flatMap((environment) => environment.tracks);
  const given = tracks
    .filter(({ record }) => ids.has(record.track_id))
    .map(({ record: { track_id, is_mandatory } }) => ({
      track_id,
      game_profile_id: is_mandatory ? OBLIGED : PLAYER,
    }));
  chooseTracks(instance, person, given as Parameters<typeof chooseTracks>[2], {
    last_update_origin: BY_ANOTHER_SYSTEM,
    last_update_date: now.toISOString(),
    updated_by: null,
  });
}
