/** The pictures, modules or activities that the assistant must create. */
export interface TrainingOrder {
  part: 'environment' | 'picture' | 'activities';
  competition_id: number;
  /** Missing for an environment. */
  round_id?: number;
}
