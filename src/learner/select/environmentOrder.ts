import { sortBy } from 'es-toolkit';
import type { UserCompetition } from '~/core/environment/userCompetitions';

type Progress = Pick<UserCompetition, 'percentOfCompetition'>;

/** What is under way, then what is still to begin, then what is done. */
function stageOf({ percentOfCompetition: percent }: Progress): number {
  if (percent > 0 && percent < 100) return 0;
  return percent >= 100 ? 2 : 1;
}

/** The environments by progress, those nearest to their end first among the ones under way. */
export const byProgress = <Environment extends Progress>(environments: Environment[]): Environment[] =>
  sortBy(environments, [stageOf, ({ percentOfCompetition }) => -percentOfCompetition]);
