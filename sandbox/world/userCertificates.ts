/*
 * Works out which certificates a person has, finds one by its guid, and sends the e-mails about
 * new ones. Certificates of tracks and modules are recomputed from completions on each call, while
 * those of activities are read from the company's stored list; both become the same intermediate
 * shape, from which list records and full details are built. The guid depends on the person and
 * the source alone, so it can be recomputed for a lookup and also serves as the key that prevents
 * repeated announcements. Announcing and issuing change lists on the instance; the listing and
 * search functions here only read.
 */
import { createHash } from 'node:crypto';
import { addDays, min } from 'date-fns';
import { partition, sumBy } from 'es-toolkit';
import type {
  CertificateSourceId,
  UserCertificate,
  UserCertificateDetail,
} from '../../src/core/certificates/userCertificates';
import type { LanguageId } from '../../src/core/translation/languages';
import { nothingFound, refuse } from '../kit/refusal';
import { type Activity, findActivity } from './activities';
import { latestAttempt, type Play, secondsIn } from './attempts';
import { type Completion, certifiesPassed, completionsOf } from './completions';
import { type Environment, memberOf } from './environments';
import type { Certificate, Instance } from './instance';
import { isClosedTo } from './lateAnswers';
import type { Person } from './people';
import { isUnlocked } from './playing';
import { expiryOf } from './recertifications';
import { renewalOf } from './renewals';
import { findRound, type Round, type RoundPlace } from './rounds';
import type { Track } from './tracks';
import { sendMail, type World } from './world';

/**
 * A certificate issued by an activity. Certificates of modules and tracks aren't stored, but derived from
 * attempts.
 */
export interface IssuedCertificate {
  user_id: number;
  round_id: number;
  activity_id: number;
  /**
   * ISO timestamp from `toISOString`. Issuing compares it as text with the opening of a renewal,
   * so the format must stay sortable.
   */
  issued_at: string;
}

/**
 * What all three kinds of certificate have in common before they are turned into records.
 * `activity` is set for an activity's certificate, `round` without `activity` means a module's,
 * and neither means the track's own.
 */
interface Earned extends Completion {
  environment: Environment;
  track: Track;
  round?: Round;
  activity?: Activity;
}

/**
 * Makes a certificate's guid. The same `parts` always give the same guid, but nobody can compute it without
 * the company's secret.
 */
function guidOf({ client_application }: Instance, ...parts: (string | number)[]): string {
  // The secret, the order of the parts and the separator all feed the hash. Changing any of them
  // changes every guid: guids already handed out would no longer be found, and certificates
  // already announced would be announced again.
  const hash = createHash('sha256')
    .update([client_application.secret, ...parts].join('/'))
    .digest('hex');
  // Cuts the digest into groups of 8, 4, 4, 4 and 12 characters. The third and fourth groups start
  // with a fixed 4 and 8 in place of the digest's characters 12 and 16, which gives the form of a
  // version 4 UUID.
  return [hash.slice(0, 8), hash.slice(8, 12), `4${hash.slice(13, 16)}`, `8${hash.slice(17, 20)}`]
    .concat(hash.slice(20, 32))
    .join('-');
}

/** Certificates of an environment's tracks and modules, each with the newest completion. */
function earnedIn(instance: Instance, person: Person, environment: Environment): Earned[] {
  // Yields one entry or none, so that `flatMap` drops places without a completion. `mustPass`
  // decides whether finishing the rounds is enough.
  const earn = (place: Pick<Earned, 'track' | 'round'>, rounds: Round[], mustPass: boolean): Earned[] => {
    // Until people have completed a renewal, their earlier certificate stays valid.
    const completion = completionsOf(instance, rounds, person.user_id, { mustPass }).findLast(Boolean);
    return completion ? [{ environment, ...place, ...completion }] : [];
  };
  // Modules that are links get no certificate of their own here, but the track's certificate is
  // judged on all its rounds. A track with two certifying modules and its own certificate gives up
  // to three entries, the track's last.
  return environment.tracks.flatMap((track) => [
    ...track.rounds
      .filter(({ enable_round_certificate, link }) => enable_round_certificate && !link)
      .flatMap((round) => earn({ track, round }, [round], round.certificate_view_rule === 'round_approved')),
    ...(track.record.enable_track_certificate ? earn({ track }, track.rounds, certifiesPassed(track)) : []),
  ]);
}

/**
 * The stored issue time stands in for the completion. Only the latest attempt is attached, so the
 * access time of such a certificate covers that attempt alone, or is 0 if there is none.
 */
function givenTo(instance: Instance, person: Person): Earned[] {
  return instance.issued_certificates
    .filter(({ user_id }) => user_id === person.user_id)
    .map(({ round_id, activity_id, issued_at }) => {
      const place = findRound(instance, round_id);
      const attempt = latestAttempt(instance, place.round, person.user_id);
      return {
        ...place,
        activity: findActivity(instance, activity_id),
        completed_at: new Date(issued_at),
        attempts: attempt ? [attempt] : [],
      };
    });
}

function sourceOf({ track, round, activity }: Earned): [CertificateSourceId, number] {
  // The activity must be tested first, because an activity's certificate also carries its round.
  // Activity 30 in round 7 gives `['AT', 30]`; testing the round first would give it the guid of
  // the module's certificate.
  if (activity) return ['AT', activity.activity_id];
  return round ? ['RD', round.round_id] : ['TR', track.record.track_id];
}

function expiryOfTrack(instance: Instance, person: Person, { environment, track, completed_at }: Earned) {
  const { track_id, certificate_valid_days } = track.record;
  // A missing value becomes NaN and null becomes 0; both mean that the track sets no expiry. With
  // 7, a track completed on a Monday expires at the same time on the next Monday, unless
  // `expiryOf` returns a date, which takes precedence.
  const days = Number(certificate_valid_days);
  const ownExpiry = days ? addDays(completed_at, days) : undefined;
  return expiryOf(instance, environment, track_id, person, completed_at) ?? ownExpiry;
}

function recordOf(instance: Instance, person: Person, earned: Earned, now: Date): UserCertificate {
  const { environment, track, round, activity, completed_at, attempts } = earned;
  const [source_id, id] = sourceOf(earned);
  // Certificates of modules and activities have no expiry, so their status stays 1.
  const expires = source_id === 'TR' ? expiryOfTrack(instance, person, earned) : undefined;
  // Attempts without a start time are dropped. `completed_at` joins the list for `min` below,
  // which therefore has a date even if no start is known.
  const starts = attempts.flatMap(({ started_at }) => started_at ?? []);
  return {
    user_certificate_guid: guidOf(instance, person.user_id, source_id, id),
    source_id,
    status_id: expires && expires < now ? 2 : 1,
    certificate_id: activity?.activity_id ?? templateOf(instance, earned)?.certificate_id ?? null,
    competition_id: environment.record.competition_id,
    track_id: track.record.track_id,
    round_id: round?.round_id ?? null,
    activity_id: activity?.activity_id ?? null,
    issue_date: completed_at.toISOString(),
    start_date: min([completed_at, ...starts]).toISOString(),
    end_date: completed_at.toISOString(),
    expiration_date: expires?.toISOString() ?? null,
    access_time: sumBy(attempts, secondsIn),
  };
}

function templateOf({ certificates }: Instance, { track, round }: Earned): Certificate | undefined {
  // A module uses its own template id, not its track's. An unknown or missing id falls back to the
  // company's first template, and the result is undefined only if the company has none.
  const id = round ? round.certificate_id : track.record.certificate_id;
  return certificates.find(({ certificate_id }) => certificate_id === id) ?? certificates[0];
}

/** If only the name of an uploaded picture is stored, add the folder. */
const pictureAt = ({ customer_id }: Instance, file: string | null | undefined) =>
  !file || file.includes('/') ? (file ?? '') : `{origin}/files/${customer_id}/certificados/${file}`;

/** Layout of the printed certificate: the activity's own, or the template of the track or module. */
function sheetOf(instance: Instance, earned: Earned) {
  const [own] = earned.activity?.activity_certificate ?? [];
  // Renames the activity's fields to those of a template, so that both kinds of layout have their
  // pictures completed in the same way below.
  const template = own
    ? {
        ...own,
        title: own.certificate_title,
        background_url: own.image_background,
        verse_background_url: own.image_background_verse,
      }
    : templateOf(instance, earned);
  return (
    template && {
      ...template,
      background_url: pictureAt(instance, template.background_url),
      verse_background_url: pictureAt(instance, template.verse_background_url),
    }
  );
}

const courseFields = (course: Track['record'] | Round) => ({
  workload: Number(course.workload ?? 0),
  additional_field_text: String(course.certificate_additional_field_text ?? ''),
  program_content: String(course.certificate_content ?? ''),
});

function detailOf(instance: Instance, person: Person, earned: Earned, now: Date): UserCertificateDetail {
  const { environment, track, round, activity } = earned;
  const { competition_id, name } = environment.record;
  const { user_id, login, document } = person;
  return {
    ...recordOf(instance, person, earned, now),
    customer_id: instance.customer_id,
    certificate: sheetOf(instance, earned),
    competition: { competition_id, name },
    track: {
      track_id: track.record.track_id,
      name: track.record.description,
      ...courseFields(track.record),
    },
    round: round && { round_id: round.round_id, name: round.name, ...courseFields(round) },
    activity: activity?.activity_certificate?.[0],
    user: { user_id, login, name: person.name, document: document ?? '' },
  };
}

/** All certificates of a person, including those from environments that the person has left. */
const allEarned = (instance: Instance, person: Person): Earned[] => [
  ...instance.environments.flatMap((environment) => earnedIn(instance, person, environment)),
  ...givenTo(instance, person),
];

export const certificatesOf = (instance: Instance, person: Person, now: Date) =>
  allEarned(instance, person).map((earned) => recordOf(instance, person, earned, now));

/** Searches all companies, because readers of a certificate only know its guid. */
export function findCertificate({ instances }: World, guid: string, now: Date): UserCertificateDetail {
  // Guids of tracks and modules aren't stored, so each candidate's guid is recomputed until one
  // matches. After a renewal the same guid leads to the newest completion.
  for (const instance of instances) {
    for (const person of instance.people) {
      const found = allEarned(instance, person).find(
        (earned) => guidOf(instance, person.user_id, ...sourceOf(earned)) === guid,
      );
      if (found) return detailOf(instance, person, found, now);
    }
  }
  throw nothingFound();
}

const AVAILABLE: Record<LanguageId, (name: string) => [subject: string, text: string]> = {
  'pt-BR': (name) => [
    'Seu certificado está disponível',
    `Parabéns! Você já pode ver o certificado de ${name}.`,
  ],
  'en-US': (name) => [
    'Your certificate is available',
    `Well done! You can now view your certificate for ${name}.`,
  ],
  'es-ES': (name) => [
    'Su certificado está disponible',
    `¡Felicidades! Ya puede ver el certificado de ${name}.`,
  ],
};

type Moment = Pick<Play, 'world' | 'instance' | 'person' | 'now'>;

function tellAbout({ world, person, now }: Moment, name: string) {
  // People without an address are skipped silently; their certificate still counts as announced or
  // issued.
  if (!person.email) return;
  const [subject, text] = AVAILABLE[person.language_id](name);
  sendMail(world, { to: person.email, subject, text }, now);
}

/**
 * Tells a person by e-mail about the certificates of a track and its modules: once each, and again when the
 * person has earned them anew after a renewal of the track.
 */
export function announceCertificates(play: Play) {
  const { instance, environment, track, person } = play;
  // A copy of the environment with just this track limits the work to its certificates and leaves
  // the real environment unchanged.
  for (const earned of earnedIn(instance, person, { ...environment, tracks: [track] })) {
    const guid = guidOf(instance, person.user_id, ...sourceOf(earned));
    const renewalId = earned.attempts[0]?.renewal_id;
    // The guid stays the same after a renewal, so the renewal's id is added to tell the rounds of
    // earning apart: first `guid`, then `guid 12` for renewal 12.
    const announced = renewalId ? `${guid} ${renewalId}` : guid;
    if (instance.announced_certificates.includes(announced)) continue;
    // Recorded before the switch is checked. If notifications are off now, turning them on later
    // sends no e-mail for this certificate.
    instance.announced_certificates.push(announced);
    const { enable_send_notification_certificate_available: isOn } = earned.round ?? track.record;
    if (isOn) tellAbout(play, earned.round?.name ?? track.record.description);
  }
}

/**
 * Issues an activity's certificate, unless the person has it already from the same time through the track.
 */
export function issueCertificate(moment: Moment, { environment, round }: RoundPlace, activityId: number) {
  const { instance, person, now } = moment;
  const { user_id } = person;
  const isPlaced = round.activities.some(({ activity_id }) => activity_id === activityId);
  const isOpen = !isClosedTo(instance, { environment, round }, user_id, now);
  // The caller chooses the activity id, so it must belong to this round, and the person must be a
  // member for whom the round is open and unlocked.
  const mayDoIt = memberOf(environment, person) && isPlaced && isOpen && isUnlocked(instance, round, user_id);
  const { title, activity_certificate } = findActivity(instance, activityId);
  if (!mayDoIt || !activity_certificate?.length) {
    throw refuse(403, 'Este certificado não está disponível para você.');
  }
  const { round_id, track_id } = round;
  // Matches by person and activity, not by round, so a certificate for the same activity from
  // another module counts as the person's own too.
  const [own, others] = partition(
    instance.issued_certificates,
    (issued) => issued.user_id === user_id && issued.activity_id === activityId,
  );
  const since = renewalOf(instance, track_id, user_id)?.opened_at ?? '';
  // With a renewal opened in May, a certificate from March is replaced, while one from June makes
  // this call end without a change or an e-mail.
  if (own.some(({ issued_at }) => issued_at >= since)) return;
  const issued = { user_id, round_id, activity_id: activityId, issued_at: now.toISOString() };
  // Leaves out the person's earlier certificates for this activity, so the new one replaces them
  // and keeps their guid.
  instance.issued_certificates = [...others, issued];
  if (activity_certificate[0]?.enable_send_notification_certificate_available) tellAbout(moment, title);
}
