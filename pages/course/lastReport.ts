import { writeLocation } from './courseLocation';
import type { CourseData } from './courseProgress';

/**
 * Number of places that `known` keeps. If the platform has saved an earlier place than that in `data`, the
 * newest report was lost.
 */
const KNOWN = 5;

type Id = string | number;

interface Kept {
  data: CourseData;
  /** The learner's latest places in the course, oldest first. The last one is the place in `data`. */
  known: string[];
}

/**
 * Keeps the learner's last report in an activity, because reports sent while a window closes may be lost. The
 * course sends it again at the next start. Several modules may use the same course, so nothing is kept if the
 * application doesn't name the attempt and the activity.
 */
export function createLastReport(userId?: Id, attemptId?: Id, activityId?: Id) {
  const isNamed = Boolean(attemptId && activityId);
  const key = [window.location.pathname, userId, attemptId, activityId].join('#');
  let known: string[] = [];

  const read = (): Kept | undefined => {
    try {
      return JSON.parse(localStorage.getItem(key) ?? 'null') ?? undefined;
    } catch {
      return undefined;
    }
  };

  return {
    /**
     * Returns the last report if it was lost: `location`, which the platform has saved, is then one of the
     * learner's earlier places. New attempts have no saved place and start from the beginning.
     */
    missedSince(location: string): CourseData | undefined {
      const kept = isNamed ? read() : undefined;
      known = [location];
      return location && kept?.known.includes(location) ? kept.data : undefined;
    },
    keep(data: CourseData) {
      if (!isNamed) return;
      known = [...known, writeLocation(data)].slice(-KNOWN);
      try {
        localStorage.setItem(key, JSON.stringify({ data, known }));
      } catch {
        // Some browsers block storage for pages in a frame. A lost report then can't be sent again.
      }
    },
  };
}
