import { omit, pick } from 'es-toolkit';
import type { EditorParam } from '~/data/editorParams';

/** Ids of records, by their parameters in an address. */
export type Ids = Record<string, string>;

/** Kinds of records from the outermost to the innermost, each with its parameters in an address. */
const PLACES: Record<string, EditorParam[]> = {
  competition: ['competitionId'],
  track: ['trackId'],
  round: ['roundId', 'attemptId'],
  activity: ['activityId', 'activityTypeId'],
};
const KINDS = Object.keys(PLACES);

/** The level of a screen's records in `PLACES`. Screens of other records count as the innermost level. */
function depthOf(command: string) {
  const depth = KINDS.indexOf(/^[a-z]+/.exec(command)?.[0] ?? '');
  return depth === -1 ? KINDS.length : depth;
}
const namesOf = (kinds: string[]) => kinds.flatMap((kind) => PLACES[kind] ?? []);
const namesUpTo = (depth: number) => namesOf(KINDS.slice(0, depth));

/**
 * Removes ids of records that lie deeper than the screen's own, which a deeper screen has left in the
 * address.
 */
export const placesOf = (command: string, address: Ids): Ids =>
  omit(address, namesOf(KINDS.slice(depthOf(command) + 1)));

/**
 * The ids to pass to another record's screen: those of the levels above it. A deeper level passes none: an
 * activity's module, for example, may be in another environment.
 */
export function placesAround(command: string, here: Ids): Ids {
  const depth = depthOf(command);
  const known = namesUpTo(depth + 1);
  return Object.keys(here).every((name) => known.includes(name as EditorParam))
    ? pick(here, namesUpTo(depth))
    : {};
}
