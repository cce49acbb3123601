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

/**
 * Position in `PLACES` of the records that a screen shows. Screens of records without a row there, such as
 * skills, get the position after the last row.
 */
function depthOf(command: string) {
  const depth = KINDS.indexOf(/^[a-z]+/.exec(command)?.[0] ?? '');
  return depth === -1 ? KINDS.length : depth;
}
const namesOf = (kinds: string[]) => kinds.flatMap((kind) => PLACES[kind] ?? []);
const namesUpTo = (depth: number) => namesOf(KINDS.slice(0, depth));

/**
 * Removes the ids of records that the screen's own record contains: the editor of an environment, for
 * example, gets no ids of tracks or modules.
 */
export const placesOf = (command: string, address: Ids): Ids =>
  omit(address, namesOf(KINDS.slice(depthOf(command) + 1)));

/**
 * Picks the ids that another record's screen needs, such as environment and track for a module. A module
 * opened from one of its activities gets none, since it may be in another environment.
 */
export function placesAround(command: string, here: Ids): Ids {
  const depth = depthOf(command);
  const known = namesUpTo(depth + 1);
  return Object.keys(here).every((name) => known.includes(name as EditorParam))
    ? pick(here, namesUpTo(depth))
    : {};
}
