import { pick } from 'es-toolkit';
import type { AudienceCriteriaSet } from '../../src/admin/audience/criteria';
import type { Call, Family } from '../kit/family';
import { listOf, pageOf } from '../kit/lists';
import { peopleMatching } from '../world/criteria';

/** What lists show of people. */
const LISTED = ['user_id', 'name', 'email', 'login', 'status', 'is_default', 'registration_date'] as const;

/**
 * Who meets criteria, for a list of people or for an audience that is being written. An audience also says whom it leaves
 * out, and takes in nobody by itself.
 */
function findPeople({ instance, query, body }: Call) {
  const { targetAudienceCriterias: criteria } = body<{ targetAudienceCriterias: AudienceCriteriaSet }>();
  const isEmptyAudience = criteria.exception !== undefined && criteria.add.length === 0;
  // Those that every company has from the start are in no audience.
  const people = isEmptyAudience
    ? []
    : peopleMatching(instance, criteria).filter(({ is_default }) => !is_default);
  const { count, results } = pageOf(people, query, ['user_id', 'name', 'login', 'email']);
  return { count, results: results.map((person) => pick(person, [...LISTED])) };
}

/** Rules that give people tracks by what they are and have done. */
export const targetAudiences: Family = {
  administrators: {
    /** no company has one yet */
    'GET /api/:customerId/targetAudience/all': () => listOf([]),
    'GET /api/:customerId/attributes': ({ instance }) =>
      listOf(instance.attribute_groups.flatMap(({ items }) => items.map(({ attribute }) => attribute))),
  },
  editors: {
    'user/all': { 'POST /api/:customerId/targetAudience/users': findPeople },
  },
};
