import { type CourseLocation, writeLocation } from './courseLocation';

/** The part of a course's data that the platform keeps. */
export interface CourseData extends CourseLocation {
  score: string;
}

const FINISHED = ['completed', 'failed', 'passed'];

/** A whole number from 0 to 100. Who failed without a score has none; who finished without one has done it all. */
export function scoreOf({ score, lesson_status }: Pick<CourseData, 'score' | 'lesson_status'>): number {
  const raw = Number.parseInt(score, 10);
  if (Number.isNaN(raw)) return lesson_status === 'failed' ? 0 : 100;
  return Math.min(Math.max(raw, 0), 100);
}

interface Platform {
  setLocation(location: string): void;
  setAnswer(score: number): void;
}

/** Reports what changed in a course, and its score once; nothing after that. */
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

  /** Called after each change of the course's data. What could not be handed over is tried again at the next. */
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

/** Courses set one value after another, their status often before the score: both count as they stand in the end. */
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
