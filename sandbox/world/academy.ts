/** SCORM 1.2 data that a course has stored for a learner. */
export interface Lesson {
  core: { lesson_status: string; exit?: string; session_time?: string; total_time?: string };
  suspend_data?: string;
}

/** A company's own learning system, separate from the platform. */
export interface Academy {
  learners: { id: string; name: string }[];
  /** First page of the installed package; empty before a package is installed. */
  launchPage: string;
  /** Keyed by learner id. */
  lessons: Record<string, Lesson>;
}
