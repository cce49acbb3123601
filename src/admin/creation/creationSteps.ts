import type { EnvironmentValues } from '../environments/environments';
import type { ProposedTrack, QueueLanguage } from './assistant';
import type { CreationStep } from './creationStep';
import { environmentSteps } from './environmentSteps';
import { trackSteps } from './trackSteps';

/** The differences between the screens that create an environment. */
export interface CreationFlow {
  /** language in which the AI assistant writes */
  language: QueueLanguage;
  /** fields of the environment that differ from the defaults, such as a logo */
  environment?: Partial<EnvironmentValues>;
  /** steps between those for the environment and those for its tracks, such as setting its colours */
  steps?: CreationStep[];
}

/** All steps that create an environment with its tracks and modules, in order. */
export const creationSteps = (
  { language, environment, steps = [] }: CreationFlow,
  tracks: ProposedTrack[],
): CreationStep[] => [
  ...environmentSteps(environment),
  ...steps,
  ...tracks.flatMap((track, order) => trackSteps(track, order, language)),
];
