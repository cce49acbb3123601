/*
 * Acts as a learner towards a sandbox. `createLearner` opens a session without a password and
 * sends its token with each request. `play` joins the other functions: it opens a round, lets
 * `answerTo` write an answer for each activity and returns the root of the last payload.
 */
import type { OneOrMany } from '../src/core/legacy';
import type { Round, RoundActivity, RoundPayload } from '../src/core/round/payload';
import type { Sandbox } from './createSandbox';
import { createClient } from './testClient';

/**
 * A field may hold nothing, a single item or a list. Nothing becomes `[]`, `x` becomes `[x]`, and
 * `[x, y]` keeps its items.
 */
export const listOf = <T>(value: OneOrMany<T>) => (value ? [value].flat() : []) as T[];

/** Signs a person in and returns functions that send the person's requests. */
export function createLearner(sandbox: Sandbox, login: string, userId: number, customerId = 'aurora') {
  const client = createClient(sandbox);
  const { access_token } = sandbox.signIn(customerId, login);
  const request = async (page: string, params: Record<string, unknown>) => {
    // `params` comes last, so a caller can replace these defaults.
    const all = { customerId, userId, competitionId: 201, returnFormat: 'json', ...params };
    const query = new URLSearchParams(Object.entries(all).map(([name, value]) => [name, String(value)]));
    return (await client.get(`/ws/${page}.aspx?${query}`, access_token)).body;
  };
  const open = (roundId: number, attemptId: string | number = 0): Promise<RoundPayload> =>
    request('getRound', { roundId, attemptId });
  const answer = (round: Round, { activityId }: RoundActivity, xmlData: string): Promise<RoundPayload> =>
    request('setAnswers', {
      roundId: round.roundId,
      attemptId: round.attemptID,
      activityId,
      xmlData,
      time: 0,
    });

  return {
    request,
    open,
    answer,
    api: async (path: string) => (await client.get(`/api/${customerId}${path}`, access_token)).body,
    async seeTrack(roundId: number) {
      const { ROOT } = await request('getTrack', {});
      const rounds = listOf(ROOT.TRACKS.TRACK).flatMap((track: { ROUND: object[] }) => listOf(track.ROUND));
      return rounds.find((round) => (round as Round).roundId === String(roundId)) as Record<string, string>;
    },
    /** Answers all activities of a module, rightly or wrongly. */
    async play(roundId: number, isRight = true) {
      let payload = await open(roundId);
      // The loop runs over the activities of the opened round, while `payload` moves on with each
      // answer, so the next answer carries the latest attempt.
      for (const activity of listOf(payload.ROOT?.ROUND?.ACTIVITY)) {
        payload = await answer(payload.ROOT!.ROUND!, activity, answerTo(activity, isRight));
      }
      return payload.ROOT!;
    },
  };
}

export function answerTo({ type, ALTERNATIVE }: RoundActivity, isRight = true) {
  if (type.startsWith('dissertativa')) return 'Torrei & provei: 12% mais claro.';
  // Alternatives 7 (correct) and 8 (incorrect) give `7=true;8=false;`, or `7=false;8=true;` for a
  // wrong answer.
  return listOf(ALTERNATIVE)
    .map(({ alternativeId, isCorrect }) => `${alternativeId}=${(isCorrect === 'true') === isRight};`)
    .join('');
}
