/** What the assistant is asked to make: pictures for an environment or for a module, or a module's activities. */
export interface TrainingOrder {
  part: 'environment' | 'picture' | 'activities';
  competition_id: number;
  /** except for an environment */
  round_id?: number;
}
