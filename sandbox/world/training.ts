/** What the assistant must create: pictures for an environment or a module, or a module's activities. */
export interface TrainingOrder {
  part: 'environment' | 'picture' | 'activities';
  competition_id: number;
  /** Missing for an environment. */
  round_id?: number;
}
