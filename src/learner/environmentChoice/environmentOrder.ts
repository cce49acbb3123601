import { sortBy } from 'es-toolkit';
import type { UserCompetition } from '~/core/environment/userCompetitions';

type Progress = Pick<UserCompetition, 'percentOfCompetition'>;

/** Sorts environments in progress first, then those not started, then finished ones. */
function stageOf({ percentOfCompetition: percent }: Progress): number {
  if (percent > 0 && percent < 100) return 0;
  return percent >= 100 ? 2 : 1;
}

/** Environments sorted by progress. Among those in progress, the nearest to completion come first. */
export const byProgress = <Environment extends Progress>(environments: Environment[]): Environment[] =>
  sortBy(environments, [stageOf, ({ percentOfCompetition }) => -percentOfCompetition]);
