/*
 * Manages the rules by which people repeat a track, and keeps the renewals of that track in step
 * with them. A rule is checked and reduced to known fields by `read`, then stored in the instance,
 * and only then are renewals opened, because `openRenewals` gets the instance and not the rule.
 * Changing the terms closes the old renewals before new ones open, and deleting a rule closes them
 * for good. The user lists are computed at each request from completions and the administrator's
 * reach.
 */
import { isEqual, pick } from 'es-toolkit';
import type { Recertification } from '../../src/admin/recertification/recertifications';
import { type Call, Created, type Family } from '../kit/family';
import { idsIn, pageOf } from '../kit/lists';
import { nothingFound, refuse } from '../kit/refusal';
import { completionsOf } from '../world/completions';
import { inReach } from '../world/reach';
import {
  closeRenewals,
  openRenewals,
  peopleConcerned,
  type StoredRecertification,
  trackOf,
} from '../world/recertifications';
import { OBLIGED } from '../world/trackProfiles';
import { nextId } from '../world/world';

/** Fields that decide who repeats a track, and when. */
const TERMS = [
  ...(['participates_users', 'mandatory_users'] as const),
  ...(['expiration_period_certification_in_days', 'avaliable_recertification_period_in_days'] as const),
];

/**
 * Only these fields are taken from a body. Ids, the track and the registration date are left out,
 * so a change request can't overwrite them.
 */
const KEPT = [
  ...TERMS,
  'status' as const,
  ...(['send_notification_track_completed', 'send_notification_track_avaliable'] as const),
  ...(['send_notification_next_expiration', 'send_notification_expired_track'] as const),
  'recertification_notification_next_expiration' as const,
];

/** People who have completed the track at least once and whom the administrator manages. */
function usersOf({ instance, person: asking }: Call, recertification: Recertification) {
  const place = trackOf(instance, Number(recertification.track_id));
  if (!place) return [];
  // One truthy entry among the completions is enough, however many other entries are empty.
  const found = peopleConcerned(instance, place.environment, recertification).filter(({ person }) =>
    completionsOf(instance, place.track.rounds, person.user_id).some(Boolean),
  );
  // Membership is tested by object identity, so `inReach` has to hand back the same person objects
  // that it was given.
  const reached = new Set(
    inReach(
      instance,
      asking,
      found.map(({ person }) => person),
      'manageRecertification/all',
    ),
  );
  return found.filter(({ person }) => reached.has(person));
}

function named({ instance, param }: Call): StoredRecertification {
  const found = instance.recertifications.find(
    ({ recertification_id }) => String(recertification_id) === param('recertificationId'),
  );
  if (!found) throw nothingFound();
  return found;
}

function read({ body }: Call) {
  const sent = pick(body<StoredRecertification>(), KEPT);
  // Both periods are in days, and equal values are refused as well: 365 with 30 passes, while 30
  // with 30 doesn't.
  if (sent.avaliable_recertification_period_in_days >= sent.expiration_period_certification_in_days)
    throw refuse(400, 'A trilha precisa expirar depois de ficar disponível de novo.');
  return sent;
}

function create(call: Call) {
  const { world, instance, clock, body } = call;
  const track_id = Number(body<Recertification>().track_id);
  if (!trackOf(instance, track_id)) throw nothingFound();
  // Each track has at most one rule. `closeRenewals` gets just a track id, so it couldn't tell the
  // renewals of two rules apart.
  if (instance.recertifications.some((one) => one.track_id === track_id))
    throw refuse(400, 'Esta trilha já tem uma recertificação.');
  const recertification_id = nextId(world);
  // `read` runs while the argument is being built, so a refused body leaves the list unchanged.
  // The fields after the spread are set by the server.
  instance.recertifications.push({
    ...read(call),
    recertification_id,
    track_id,
    active_users: true,
    registration_date: clock.now().toISOString(),
  });
  openRenewals(world, instance, clock.now());
  return new Created({ recertification_id });
}

/** Rules for tracks that people must repeat regularly. */
export const recertifications: Family = {
  editors: {
    'manageRecertification/all': {
      'GET /api/:customerId/recertification/all': (call) =>
        pageOf(
          call.instance.recertifications.map((one) => ({
            recertification_id: one.recertification_id,
            track_id: one.track_id,
            track_name: trackOf(call.instance, one.track_id)?.track.record.description ?? '',
            total_users: usersOf(call, one).length,
            expiration_time: one.expiration_period_certification_in_days,
            available_time: one.avaliable_recertification_period_in_days,
          })),
          call.query,
          ['track_name'],
        ),
      'GET /api/:customerId/recertification/recertificationUsers': (call) => {
        const { query } = call;
        // Describes a rule that need not be stored, so that a form can show whom its current
        // choices would concern. A flag counts as true only if its text is exactly 'true'.
        const asked = {
          track_id: Number(query.get('trackId')),
          participates_users: query.get('participateUsers') === 'true',
          mandatory_users: query.get('mandatoryUsers') === 'true',
        } as Recertification;
        return {
          result: usersOf(call, asked).map(({ person, profile }) => ({
            user_id: person.user_id,
            user_name: person.name,
            user_email: person.email,
            user_login: person.login,
            user_profile: profile === OBLIGED ? 'Obrigatório' : 'Participa',
          })),
        };
      },
      'GET /api/:customerId/recertification/:recertificationId': (call) => ({ result: named(call) }),
      'POST /api/:customerId/recertification': create,
      'PUT /api/:customerId/recertification/:recertificationId': (call) => {
        const { world, instance, clock } = call;
        const stored = named(call);
        // This copy must be made before the next line, which changes `stored` in place. Otherwise
        // the comparison would find the terms equal each time.
        const terms = pick(stored, TERMS);
        Object.assign(stored, read(call));
        // Changing only the status or the notification settings ends here, and open renewals stay
        // as they are. Going from 365 to 180 days until expiry continues below.
        if (isEqual(pick(stored, TERMS), terms)) return;
        stored.last_update_date = clock.now().toISOString();
        // Closing comes first, because closing by track id after opening would also hit the new
        // renewals.
        closeRenewals(instance, stored.track_id);
        openRenewals(world, instance, clock.now());
      },
      'DELETE /api/:customerId/recertification/delete': ({ instance, query }) => {
        const ids = idsIn(query, 'recertificationIds');
        const meant = instance.recertifications.filter((one) => ids.includes(String(one.recertification_id)));
        // Unknown ids are ignored as long as at least one id matches a stored rule.
        if (!meant.length) throw nothingFound();
        // `meant` was collected beforehand because the track ids are still needed after the rules
        // have left the list.
        instance.recertifications = instance.recertifications.filter((one) => !meant.includes(one));
        for (const { track_id } of meant) closeRenewals(instance, track_id);
      },
    },
  },
};
