import { writeLocation } from './courseLocation';
import type { CourseData } from './courseProgress';

/**
 * Number of the learner's last places that are kept, to recognise an earlier one that the platform has saved.
 */
const KNOWN = 5;

interface Kept {
  data: CourseData;
  /** The learner's last places in the course, including the one in `data`. */
  known: string[];
}

/**
 * Keeps the learner's last report, because reports sent while a window closes may be lost. The course sends
 * it again at the next start.
 */
export function createLastReport(learner: string) {
  const key = `${window.location.pathname}#${learner}`;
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
     * Returns the kept report if the platform has only an earlier one. A new attempt has no saved place and
     * starts anew.
     */
    missedSince(location: string): CourseData | undefined {
      const kept = read();
      known = [location];
      return location && kept?.known.includes(location) ? kept.data : undefined;
    },
    keep(data: CourseData) {
      known = [...known, writeLocation(data)].slice(-KNOWN);
      try {
        localStorage.setItem(key, JSON.stringify({ data, known }));
      } catch {
        // Some browsers block storage for pages in a frame.
      }
    },
  };
}
