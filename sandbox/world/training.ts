/** Something that the assistant makes for an environment. */
export interface TrainingJob {
  competition_id: number;
  begins_at: string;
  ends_at: string;
}
