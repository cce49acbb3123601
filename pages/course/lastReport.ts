import { writeLocation } from './courseLocation';
import type { CourseData } from './courseProgress';

/** The newest texts that the platform may hold when the last ones did not get there. */
const KNOWN = 5;

interface Kept {
  data: CourseData;
  /** what was sent before and with it */
  known: string[];
}

/**
 * Keeps the newest report of a learner. Reports that a course sends while its window closes arrive nowhere, so this one
 * is sent when the course is opened again, if the platform has got none since.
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
    /** A new try begins with nothing, and goes on with nothing older. */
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
        // Some browsers keep nothing for a page in a frame.
      }
    },
  };
}
