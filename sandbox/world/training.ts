/**
 * An order for the training assistant: create the picture of an environment or module, or the activities of a
 * module.
 */
export interface TrainingOrder {
  part: 'environment' | 'picture' | 'activities';
  competition_id: number;
  /** Missing for an environment. */
  round_id?: number;
}
