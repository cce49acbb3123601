/*
 * Builds a person's learning history from the company's stored data. One step walks environments,
 * tracks and modules and makes a flat row for each finished module, repeating the completion state
 * of its track and environment. The main function derives most of its counts from those rows, then
 * adds purchases and certificates, whose names are looked up last.
 */
import { sumBy } from 'es-toolkit';
import { everyAttemptAt, outcomeOfTries } from './attempts';
import { hasCompleted, hasCompletedAll } from './completions';
import type { Instance } from './instance';
import { accountOf, type Person } from './people';
import { ownRounds, scoringIn } from './results';
import type { Round } from './rounds';
import { certificatesOf } from './userCertificates';

/** Modules that a person has finished, each once. */
function resultsOf(instance: Instance, person: Person) {
  const { user_id } = person;
  // Attempts without an end are dropped first, so an attempt in progress can't supply the
  // completion date.
  const doneAt = (round: Round) =>
    outcomeOfTries(everyAttemptAt(instance, round, user_id).filter(({ ended_at }) => ended_at));

  return instance.environments.flatMap((environment) => {
    const pointsAt = scoringIn(instance, environment);
    const is_competition_completed = hasCompletedAll(instance, environment, user_id);
    return environment.tracks.flatMap((track) => {
      const is_track_completed = hasCompleted(instance, track, user_id);
      return ownRounds({ tracks: [track] }).flatMap((round) => {
        const { ended_at } = doneAt(round);
        // An empty array vanishes in `flatMap`, so unfinished modules leave no row.
        if (!ended_at) return [];
        // The score is worked out from all attempts at the module, including those still open,
        // unlike the date.
        return {
          competition_id: environment.record.competition_id,
          competition_name: environment.record.name,
          track_id: track.record.track_id,
          track_name: track.record.description,
          round_id: round.round_id,
          round_name: round.name,
          attempt_score: pointsAt(round, user_id, everyAttemptAt(instance, round, user_id)),
          attempt_last_update_date: ended_at,
          is_track_completed,
          is_competition_completed,
        };
      });
    });
  });
}

/** A person's finished modules, and counts of what they have reached. */
export function historyOf(instance: Instance, person: Person, now: Date) {
  const results = resultsOf(instance, person);
  const { purchases } = accountOf(instance, person);
  const certificates = certificatesOf(instance, person, now);
  // Completion flags repeat on every row of a track or environment, so distinct ids are counted:
  // three finished modules in one completed track give 1, not 3. A completed track without a
  // finished module has no row and isn't counted.
  const countOf = (rows: typeof results, id: 'competition_id' | 'track_id') =>
    new Set(rows.map((row) => row[id])).size;
  const counts = {
    CompetitionsCompletedCount: countOf(
      results.filter((row) => row.is_competition_completed),
      'competition_id',
    ),
    TracksCompletedCount: countOf(
      results.filter((row) => row.is_track_completed),
      'track_id',
    ),
    RoundsCompletedCount: results.length,
    AchievementsUnlockedCount: sumBy(
      instance.achievements,
      ({ user_achievements }) => user_achievements.filter(({ user_id }) => user_id === person.user_id).length,
    ),
    PurchasedItemsCount: purchases.length,
  };
  // The keys of `counts` are sent as the metric names, so renaming one changes the response.
  return {
    summary: Object.entries(counts).map(([metric, count]) => ({ metric, count })),
    results,
    certificates_obtained: certificates.map((certificate) => ({
      certificate_origin: certificate.source_id,
      origin_name: originOf(instance, certificate),
      certificate_issue_date: certificate.issue_date,
      certificate_guid: certificate.user_certificate_guid,
      can_print_certificate: certificate.status_id === 1,
    })),
    purchased_items: purchases,
  };
}

type Certificate = ReturnType<typeof certificatesOf>[number];

/**
 * An activity takes precedence, then the module, then its track. If the activity no longer exists,
 * the result is undefined, whereas an unknown track gives an empty text.
 */
function originOf({ environments, activities }: Instance, { activity_id, round_id, track_id }: Certificate) {
  if (activity_id) return activities.find((activity) => activity.activity_id === activity_id)?.title;
  const tracks = environments.flatMap((environment) => environment.tracks);
  const track = tracks.find(({ record }) => record.track_id === track_id);
  return track?.rounds.find((round) => round.round_id === round_id)?.name ?? track?.record.description ?? '';
}
