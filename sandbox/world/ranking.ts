/*
 * Adds up learners' points in two ways: per person over all open environments, and per skill for
 * one person. The ranking takes finished totals from `resultsIn`, whereas the skills are computed
 * from the single answers of the person's attempts. Both also return the maximum that could be
 * reached, which counts modules or activities without any result.
 */
import { sumBy } from 'es-toolkit';
import { attemptsOf } from './attempts';
import { competitorsIn, ranked, rankedRounds } from './environmentRanking';
import { isOpen } from './environments';
import type { Instance } from './instance';
import { findPerson, type Person } from './people';
import { ownRounds, resultsIn } from './results';

/** A company's learners by their total points in all environments. */
export function generalRanking(instance: Instance) {
  const totals = new Map<number, { score: number; max_score: number }>();
  for (const environment of instance.environments.filter(isOpen)) {
    const modules = rankedRounds(environment);
    const results = resultsIn(instance, environment, { modules });
    const most = sumBy(modules, ({ points }) => points);
    for (const { user_id } of competitorsIn(instance, environment)) {
      // Competitors without a result still get a row, and the maximum grows with each environment
      // they compete in. Somebody with 80 of 100 points in one and nothing in another worth 50
      // ends with 80 of 150.
      const { score, max_score } = totals.get(user_id) ?? { score: 0, max_score: 0 };
      totals.set(user_id, {
        score: score + (results.get(user_id)?.score ?? 0),
        max_score: max_score + most,
      });
    }
  }
  const rows = Array.from(totals, ([user_id, total]) => ({ user_id, ...total }));
  return ranked(rows).map(({ user_id, ...total }) => {
    const { name, thumb } = findPerson(instance, user_id);
    return { user_id, user_name: name, avatar: thumb, ...total };
  });
}

/** A person's points in each skill, from the best answer to each activity that trains the skill. */
export function skillsOf(instance: Instance, { user_id, language_id }: Person) {
  const rounds = instance.environments
    .filter(
      (environment) =>
        isOpen(environment) && environment.members.some((member) => member.user_id === user_id),
    )
    .flatMap(ownRounds);
  // As a set, it counts an activity placed in several modules once. It also keeps out activities
  // that the person's open environments don't offer, even if old attempts contain answers to them.
  const offered = new Set(
    rounds.flatMap(({ activities }) => activities.map(({ activity_id }) => activity_id)),
  );
  const best = new Map<number, number>();
  for (const attempt of attemptsOf(instance, user_id)) {
    for (const { activity_id, share } of attempt.answers) {
      // An answer still waiting for its score has a null share and counts as 0, so it never lowers
      // an earlier result: shares of 0.5, null and 0.8 give 0.8.
      best.set(activity_id, Math.max(best.get(activity_id) ?? 0, share ?? 0));
    }
  }
  return instance.skills
    .filter(({ status }) => status)
    .map(({ skill_id, name_languages, score, visible }) => {
      const trained = instance.activities.filter(
        (activity) => activity.skill_id === skill_id && offered.has(activity.activity_id),
      );
      const name = name_languages.find((text) => text.language_id === language_id) ?? name_languages[0];
      // With a skill score of 10 and three trained activities, of which one has a best share of 1,
      // one 0.5 and one no answer, this gives 15 of 30.
      return {
        skill_id,
        name: name?.text ?? '',
        score: score * sumBy(trained, ({ activity_id }) => best.get(activity_id) ?? 0),
        max_score: score * trained.length,
        visible,
      };
    });
}
