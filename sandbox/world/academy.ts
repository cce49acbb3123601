/** What a course has told of a learner, by the names of SCORM 1.2. */
export interface Lesson {
  core: { lesson_status: string; exit?: string; session_time?: string; total_time?: string };
  suspend_data?: string;
}

/** Another learning system, which a company had before it had the platform. */
export interface Academy {
  learners: { id: string; name: string }[];
  /** the first page of the package that it plays; empty until it has taken one in */
  launchPage: string;
  /** by the learners' ids */
  lessons: Record<string, Lesson>;
}
