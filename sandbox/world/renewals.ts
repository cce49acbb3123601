import { lookup } from '../kit/lookup';
import type { Instance } from './instance';

/** A person must complete a track again, between `opened_at` and `due_at`. */
export interface Renewal {
  renewal_id: number;
  track_id: number;
  user_id: number;
  opened_at: string;
  due_at: string;
}

const renewalsByPlace = lookup<Renewal>(({ track_id, user_id }) => `${track_id} ${user_id}`);

/** A person's renewals of a track, oldest first. */
export const renewalsOf = ({ renewals }: Instance, trackId: number, userId: number): readonly Renewal[] =>
  renewals.length ? renewalsByPlace(renewals, `${trackId} ${userId}`) : [];

/** The renewal that a person has to complete, or had to at an earlier time. */
export const renewalOf = (instance: Instance, trackId: number, userId: number, now?: Date) =>
  renewalsOf(instance, trackId, userId).findLast(({ opened_at }) => !now || new Date(opened_at) <= now);
