/*
 * Lists the side loads that `activityEditor` puts before a type's own `needs`; types with module
 * `rules` get `needsBesideModule` instead. Each entry pairs a store entity with a function that
 * builds its request from the customer and the page's address.
 */
import type { SideLoad } from '../kit/editors/useRecordLoads';
import { loadRoundActivities } from '../rounds/activities/roundActivityLinks';
import { loadRoundNotRecurrent } from '../rounds/roundRecords';
import { specialKinds } from '../rounds/roundRow';
import { loadSkills } from '../skills/skills';
import { loadActivitiesRelationships } from './activities';
import { loadReopening } from './reopening';

/** Data that every activity editor loads besides the activity. */
export const activityNeeds: SideLoad[] = [
  { entity: 'skills', load: (customerId) => loadSkills(customerId) },
  {
    entity: 'activitiesRelationships',
    // A new activity has no id in the address yet, so there is nothing to request and the function
    // returns undefined.
    load: (customerId, { activityId }) =>
      activityId ? loadActivitiesRelationships(customerId, activityId) : undefined,
  },
  {
    entity: 'competitionSettings__inEditor',
    load: (customerId, { activityId }) => (activityId ? loadReopening(customerId, activityId) : undefined),
  },
  {
    entity: 'roundActivities',
    load: (customerId, { roundId }) => (roundId ? loadRoundActivities(customerId, roundId) : undefined),
  },
  {
    entity: 'roundNotRecurrent',
    load: (customerId, { roundId }) => (roundId ? loadRoundNotRecurrent(customerId, roundId) : undefined),
  },
  ...specialKinds,
];
