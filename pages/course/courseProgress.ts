import { type CourseLocation, writeLocation } from './courseLocation';

export interface CourseData extends CourseLocation {
  score: string;
}

const FINISHED = ['completed', 'failed', 'passed'];

/** A whole number from 0 to 100. Without a score, failed courses get 0 and finished ones 100. */
export function scoreOf({ score, lesson_status }: Pick<CourseData, 'score' | 'lesson_status'>): number {
  const raw = Number.parseInt(score, 10);
  if (Number.isNaN(raw)) return lesson_status === 'failed' ? 0 : 100;
  return Math.min(Math.max(raw, 0), 100);
}

interface Platform {
  setLocation(location: string): void;
  setAnswer(score: number): void;
}

/**
 * Creates a function that reports the learner's place and score to the platform. After the first score, it
 * reports nothing more.
 */
export function createReporter(platform: Platform, start: CourseLocation) {
  let sent = start;
  let isAnswered = false;

  const reportLocation = (data: CourseData) => {
    if (data.lesson_location === sent.lesson_location && data.suspend_data === sent.suspend_data) return;
    platform.setLocation(writeLocation(data));
    sent = data;
  };

  const reportScore = (data: CourseData) => {
    if (!FINISHED.includes(data.lesson_status)) return;
    platform.setAnswer(scoreOf(data));
    isAnswered = true;
  };

  /** Call this after each change. A failed report is repeated with the next change. */
  return (data: CourseData) => {
    for (const report of [reportLocation, reportScore]) {
      try {
        if (!isAnswered) report(data);
      } catch (error) {
        console.warn(error);
      }
    }
  };
}

/** Delays a report until the course has set all its values. Many courses set the status before the score. */
export function onceSettled(report: () => void): () => void {
  let isDue = false;
  return () => {
    if (isDue) return;
    isDue = true;
    queueMicrotask(() => {
      isDue = false;
      report();
    });
  };
}
