import type { Call } from './family';
import { dateTextWithSeconds } from './serviceDates';

/** Author of a new record: always the signed-in person, whatever the request says. */
export const creationBy = ({ person, clock }: Pick<Call, 'person' | 'clock'>) => ({
  createdby: person.user_id,
  created_by_name: person.name,
  registration_date: dateTextWithSeconds(clock.now()),
});

/** Author of a change. */
export const changeBy = ({ person, clock }: Call) => ({
  updated_by: person.user_id,
  updated_by_name: person.name,
  last_update: dateTextWithSeconds(clock.now()),
});
