import type { EnvironmentValues } from '../environments/environments';
import type { ProposedTrack, QueueLanguage } from './assistant';
import type { CreationStep } from './creationStep';
import { environmentSteps } from './environmentSteps';
import { trackSteps } from './trackSteps';

/** What the flows that create an environment differ in. */
export interface CreationFlow {
  /** in which the assistant fills it */
  language: QueueLanguage;
  /** fields in which its environment is unlike others, such as a logo */
  environment?: Partial<EnvironmentValues>;
  /** further steps once the environment has its menus, such as its colours */
  steps?: CreationStep[];
}

/** All that makes an environment with its tracks and modules, one after the other. */
export const creationSteps = (
  { language, environment, steps = [] }: CreationFlow,
  tracks: ProposedTrack[],
): CreationStep[] => [
  ...environmentSteps(environment),
  ...steps,
  ...tracks.flatMap((track, order) => trackSteps(track, order, language)),
];
