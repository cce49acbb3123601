/*
 * Lets learners challenge each other to a duel in a module. One handler lists possible opponents,
 * the other creates the duel. They share two tests: `isWithinReach` asks whether the module allows
 * this pair, and `isFree` whether one person can still take part. The second handler runs the
 * tests again, because the situation may have changed since the list was sent.
 */
import { containsIgnoringAccents } from '../../src/core/texts/texts';
import type { Call, Family } from '../kit/family';
import { legacyDocument } from '../kit/legacyDocument';
import { attemptsAt, type Play } from '../world/attempts';
import { duelOf } from '../world/challenges';
import { memberOf } from '../world/environments';
import { shareGroup } from '../world/groups';
import { findPerson, ownRecord, type Person } from '../world/people';
import { findRound } from '../world/rounds';
import { nextId } from '../world/world';
import { playOf } from './rounds';

/** Whether the module's rules allow a duel with this person. */
function isWithinReach({ environment, round, person }: Omit<Play, 'world' | 'now'>, other: Person): boolean {
  // The audience decides between members of the same environment: `competicao` admits them all,
  // `grupo` only those who share a group with the person. With another value nobody can be
  // challenged.
  const { status, target_audience_id } = round.challenge;
  if (!status || other === person || !memberOf(environment, other)) return false;
  return target_audience_id === 'competicao' || (target_audience_id === 'grupo' && shareGroup(person, other));
}

/** Whether a person can still duel: once for each module, and only before finishing it. */
const isFree = ({ instance, round }: Pick<Play, 'instance' | 'round'>, { user_id }: Person) =>
  !duelOf(instance, round, user_id) &&
  !attemptsAt(instance, round, user_id).some(({ ended_at }) => ended_at !== null);

function getUsersToChallenge(call: Call) {
  const play = playOf(call);
  const { instance } = play;
  const filter = call.query.get('filter') ?? '';
  // People who are within reach but no longer free stay in the list, with `canBeChallenged` false.
  const found = instance.people
    .filter(
      (other) => other.status && isWithinReach(play, other) && containsIgnoringAccents(other.name, filter),
    )
    .slice(0, Number(call.query.get('top')) || undefined);
  return legacyDocument({
    // Clients expect this misspelling.
    CHALLANGE: {
      USER: found.map((other) => ({
        id: other.user_id,
        name: other.name,
        canBeChallenged: isFree(play, other),
        avatar: other.thumb,
      })),
    },
  });
}

function setChallenge(call: Call) {
  const { world, instance, query, clock } = call;
  const person = ownRecord(call, query.get('challenger'));
  const opponent = findPerson(instance, query.get('challenged') ?? '');
  const place = findRound(instance, query.get('roundId') ?? '');
  // Built by hand because the request names the challenger and the round directly. The two tests
  // need neither `world` nor `now`.
  const play = { ...place, instance, person };
  // Reach is tested once for the pair, but freedom for both people: a challenger who has finished
  // the module can't start a duel either.
  const canStart = isWithinReach(play, opponent) && isFree(play, opponent) && isFree(play, person);
  if (canStart) {
    instance.duels.push({
      challenge_id: nextId(world),
      round_id: place.round.round_id,
      challenger_id: person.user_id,
      challenged_id: opponent.user_id,
      registration_date: clock.now().toISOString(),
    });
  }
  // A duel that can't start is no error for the client: the answer arrives normally with `sucess`
  // false.
  return legacyDocument({ RETURN: { sucess: canStart } });
}

export const challenges: Family = {
  people: {
    'GET /ws/getUsersToChallenge.aspx': getUsersToChallenge,
    'GET /ws/setChallenge.aspx': setChallenge,
  },
};
