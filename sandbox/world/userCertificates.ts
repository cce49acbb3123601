import { createHash } from 'node:crypto';
import { type Attempt, latestAttempt } from './attempts';
import type { Instance } from './instance';
import type { Person } from './people';
import { ownRounds } from './results';
import type { Round } from './rounds';
import { memberOf } from './standings';

/** An id that nobody can guess and that is the same each time. */
function guidOf({ client_application }: Instance, ...parts: (string | number)[]): string {
  const hash = createHash('sha256')
    .update([client_application.secret, ...parts].join('/'))
    .digest('hex');
  return [hash.slice(0, 8), hash.slice(8, 12), `4${hash.slice(13, 16)}`, `8${hash.slice(17, 20)}`]
    .concat(hash.slice(20, 32))
    .join('-');
}

const isReached = (attempt: Attempt | undefined, mustPass: boolean) =>
  attempt?.ended_at ? !mustPass || attempt.is_approved : false;

/** The certificates that somebody has earned with modules and whole tracks. */
export function certificatesOf(instance: Instance, person: Person) {
  const attemptAt = (round: Round) => latestAttempt(instance, round, person.user_id);
  const certificate = (source_id: 'RD' | 'TR', competition_id: number, track_id: number, round?: Round) => ({
    user_certificate_guid: guidOf(instance, person.user_id, source_id, round?.round_id ?? track_id),
    source_id,
    status_id: 1,
    certificate_id: instance.certificates[0]?.certificate_id ?? null,
    competition_id,
    track_id: round ? null : track_id,
    round_id: round?.round_id ?? null,
    activity_id: null,
  });

  return instance.environments
    .filter((environment) => memberOf(environment, person))
    .flatMap(({ record: { competition_id }, tracks }) =>
      tracks.flatMap((track) => {
        const { track_id, enable_track_certificate, certificate_view_rule } = track.record;
        const rounds = ownRounds({ tracks: [track] });
        const mustPass = certificate_view_rule === 'all_rounds_approved';
        const isTrackDone = rounds.every((round) => isReached(attemptAt(round), mustPass));
        const ofRounds = rounds
          .filter(({ enable_round_certificate }) => enable_round_certificate)
          .filter((round) => isReached(attemptAt(round), round.certificate_view_rule === 'round_approved'))
          .map((round) => certificate('RD', competition_id, track_id, round));
        const ofTrack = enable_track_certificate && rounds.length > 0 && isTrackDone;
        return ofTrack ? [...ofRounds, certificate('TR', competition_id, track_id)] : ofRounds;
      }),
    );
}
