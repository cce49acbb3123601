import { type Call, Created, type Family } from '../kit/family';
import { readDateText } from '../kit/serviceDates';
import { type Activity, findActivity, newActivity } from '../world/activities';
import { nextId } from '../world/world';

type TeamsMeeting = NonNullable<Activity['teams_activity']>;

/** Editors write dates by the day first; the service keeps moments. */
const momentOf = (text: string) => (text.includes('/') ? readDateText(text).toISOString() : text);

const meetingOf = ({ start_date, end_date, ...own }: TeamsMeeting) => ({
  ...own,
  start_date: momentOf(start_date),
  end_date: momentOf(end_date),
});

const join =
  (service: string) =>
  ({ instance, person, body, clock }: Call) => {
    const { activity_id } = findActivity(instance, body<{ activity_id: string }>().activity_id);
    instance.participants.push({
      activity_id,
      user_id: person.user_id,
      joined_at: clock.now().toISOString(),
    });
    return new Created({ result: { join_url: `{origin}/app/outside/${service}?person=${person.user_id}` } });
  };

/** Classes that are held in the meeting services of others. */
export const liveClasses: Family = {
  people: {
    'POST /api/:customerId/integrations/zoom/participants': join('zoom'),
    'POST /api/:customerId/integrations/teams/participants': join('teams'),
    'GET /api/:customerId/activities/teams/:activityId': ({ instance, param }) => ({
      result: findActivity(instance, param('activityId')),
    }),
  },

  editors: {
    'activity/edit': {
      'POST /api/:customerId/activities/teams': ({ world, instance, body }) => {
        const sent = body<Partial<Activity> & { teams_activity: TeamsMeeting }>();
        const activity = newActivity({
          ...sent,
          activity_id: nextId(world),
          activity_type: { activity_type_id: 'teams' },
          teams_activity: meetingOf(sent.teams_activity),
        });
        instance.activities.push(activity);
        return new Created(activity);
      },
      'PUT /api/:customerId/activities/teams/:activityId': ({ instance, param, body }) => {
        const activity = findActivity(instance, param('activityId'));
        const sent = body<Partial<Activity> & { teams_activity: TeamsMeeting }>();
        const { activity_id, activity_type } = activity;
        const teams_activity = meetingOf(sent.teams_activity);
        return Object.assign(activity, sent, { activity_id, activity_type, teams_activity });
      },
    },
  },
};
