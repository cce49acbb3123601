import type { Call } from './family';
import { dateTextWithSeconds } from './serviceDates';

/** Who makes a record, whatever the request says of it. */
export const creationBy = ({ person, clock }: Pick<Call, 'person' | 'clock'>) => ({
  createdby: person.user_id,
  created_by_name: person.name,
  registration_date: dateTextWithSeconds(clock.now()),
});

/** Who changes a record. */
export const changeBy = ({ person, clock }: Call) => ({
  updated_by: person.user_id,
  updated_by_name: person.name,
  last_update: dateTextWithSeconds(clock.now()),
});
