/** The environments with a moving background: the company's id and the environment's. */
export const PARTICLES_BACKGROUND_ENVIRONMENTS: readonly [customerId: string, competitionId: number][] = [
  ['pelvano', 11904],
  ['tavrine', 17692],
];
