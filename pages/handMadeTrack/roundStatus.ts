/*
 * Reduces a module's raw fields to one `ActivityStatus` entry and a `showscore` value. `get` first
 * settles the cases that don't depend on results, then leaves the rest to `entryOf`.
 */
import { isTrue } from '~/core/legacy';
import type { TrackRoundEntry } from '~/core/tracks/competitionTracks';
import { ActivityStatus, type RoundStatusEntry } from '~/data/activityStatuses';

type Round = Partial<TrackRoundEntry> & { userProfile?: string; canstudentscore?: string };

function entryOf(round: Round): RoundStatusEntry {
  switch (round.status) {
    case 'done':
      // Comes before the check of `approved`, so a module that still awaits correction never
      // counts as passed.
      if (isTrue(round.waiting)) return ActivityStatus.WAITING_CORRECTION;
      if (isTrue(round.approved)) return ActivityStatus.DONE;
      // Being late isn't enough: without the text `false` in `canstudentscore`, the result is
      // `FAILED`.
      return isTrue(round.isstudentlate) && round.canstudentscore === 'false'
        ? ActivityStatus.FORA_PRAZO
        : ActivityStatus.FAILED;
    case 'not_done':
      return ActivityStatus.NOT_DONE;
    case 'current':
      return ActivityStatus.CURRENT;
    // This is the text `null`; a missing status ends in the default case.
    case 'null':
      return ActivityStatus.DISPENSADA;
    default:
      return ActivityStatus.WAITING;
  }
}

/** Style class and texts for a module's status, and whether the score is shown. */
export const RoundStatus = {
  get(round?: Round) {
    if (!round) return { ...ActivityStatus.CURRENT, showscore: false };
    const isOnlooker = Boolean(round.userProfile) && round.userProfile !== 'player';
    if (isOnlooker || round.status === 'not_participate')
      return { ...ActivityStatus.NOT_PARTICIPATE, showscore: false };
    // A finished module that awaits correction hides its score just like one in progress.
    const isOpen = round.status === 'current' || (round.status === 'done' && isTrue(round.waiting));
    return { ...entryOf(round), showscore: isOpen ? false : round.showscore };
  },
};
