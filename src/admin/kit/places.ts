import { omit, pick } from 'es-toolkit';
import type { EditorParam } from '~/data/editorParams';

/** Records by the parameters that name them in an address. */
export type Ids = Record<string, string>;

/** Records that lie in each other, the outermost first, each with what an address says of it. */
const PLACES: Record<string, EditorParam[]> = {
  competition: ['competitionId'],
  track: ['trackId'],
  round: ['roundId', 'attemptId'],
  activity: ['activityId', 'activityTypeId'],
};
const KINDS = Object.keys(PLACES);

/** Where in that order the records of a screen stand, of whichever generation it is; others may lie in all of them. */
function depthOf(command: string) {
  const depth = KINDS.indexOf(/^[a-z]+/.exec(command)?.[0] ?? '');
  return depth === -1 ? KINDS.length : depth;
}
const namesOf = (kinds: string[]) => kinds.flatMap((kind) => PLACES[kind] ?? []);
const namesUpTo = (depth: number) => namesOf(KINDS.slice(0, depth));

/** What an address tells a screen, without the records that lie in its own: people may come from there. */
export const placesOf = (command: string, address: Ids): Ids =>
  omit(address, namesOf(KINDS.slice(depthOf(command) + 1)));

/**
 * The ids that go along to the screen of another record: those of the records around it, never one of its own kind,
 * which its row names. None go along from a record that it does not lie in, such as from an activity to a module that
 * holds it, since that may stand in another environment.
 */
export function placesAround(command: string, here: Ids): Ids {
  const depth = depthOf(command);
  const known = namesUpTo(depth + 1);
  return Object.keys(here).every((name) => known.includes(name as EditorParam))
    ? pick(here, namesUpTo(depth))
    : {};
}
