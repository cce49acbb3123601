/*
 * Records that people join live classes and lists the company's meeting accounts to editors.
 * Joining and listing work alike for both services, which differ only in the path and in the list
 * of accounts they read.
 */
import { type Call, Created, type Family } from '../kit/family';
import { pageOf } from '../kit/lists';
import { findActivity } from '../world/activities';

const join =
  (service: string) =>
  ({ instance, person, body, clock }: Call) => {
    // The stored id comes from the activity that was found, not from the request.
    const { activity_id } = findActivity(instance, body<{ activity_id: string }>().activity_id);
    // Adds an entry for each call, so somebody who joins twice appears twice, each with its own
    // time.
    instance.participants.push({
      activity_id,
      user_id: person.user_id,
      joined_at: clock.now().toISOString(),
    });
    return new Created({ result: { join_url: `{origin}/app/outside/${service}?person=${person.user_id}` } });
  };

/**
 * Both account lists are registered under two rights, so people who edit activities can choose an
 * account without the right to manage the integration.
 */
const zoomAccounts = ({ instance, query }: Call) =>
  pageOf(instance.meeting_accounts.zoom, query, ['user_zoom']);
const teamsAccounts = ({ instance, query }: Call) =>
  pageOf(instance.meeting_accounts.teams, query, ['user_teams']);

/** Classes held through an outside meeting service. */
export const liveClasses: Family = {
  people: {
    'POST /api/:customerId/integrations/zoom/participants': join('zoom'),
    'POST /api/:customerId/integrations/teams/participants': join('teams'),
  },
  editors: {
    'activity/edit': {
      'GET /api/:customerId/integrations/zoom/users': zoomAccounts,
      'GET /api/:customerId/integrations/teams/users': teamsAccounts,
    },
    'integrate/zoom/all': { 'GET /api/:customerId/integrations/zoom/users': zoomAccounts },
    'integrate/teams/all': { 'GET /api/:customerId/integrations/teams/users': teamsAccounts },
  },
};
