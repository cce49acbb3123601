import { sumBy } from 'es-toolkit';
import { everyAttemptAt } from './attempts';
import type { Environment } from './environments';
import type { Instance } from './instance';
import { scoringIn, shownRounds } from './results';
import type { Track } from './tracks';
import { earnedWith } from './userCertificates';

/** People who have finished all modules of a track, latest first, as rows for reports. */
export function completionsOf(instance: Instance, environment: Environment, track: Track) {
  const { record } = environment;
  const pointsAt = scoringIn(instance, environment);
  const rounds = shownRounds({ tracks: [track] });
  return instance.people
    .flatMap((person) => {
      const earned = earnedWith(instance, person, rounds, false);
      return earned ? [{ person, ...earned }] : [];
    })
    .sort((one, other) => Number(other.issued_at) - Number(one.issued_at))
    .map(({ person, issued_at, attempts }) => ({
      user_id: person.user_id,
      user_name: person.name,
      user_login: person.login,
      user_document: person.document ?? '',
      user_language_id: person.language_id,
      progress: 100,
      score: sumBy(rounds, (round) =>
        pointsAt(round, person.user_id, everyAttemptAt(instance, round, person.user_id)),
      ),
      course_id: track.record.track_id,
      course_name: track.record.description,
      competition_id: record.competition_id,
      entity_type_id: 'TR',
      first_start_date: attempts.flatMap(({ started_at }) => started_at ?? []).sort()[0] ?? null,
      finalization_date: issued_at.toISOString(),
    }));
}
