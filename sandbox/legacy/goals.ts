import { omit } from 'es-toolkit';
import type { Call, Family } from '../kit/family';
import { legacyDocument } from '../kit/legacyDocument';
import { findPerson } from '../world/people';
import { playOf } from './rounds';

/** A goal with the person's progress and the ranking of all learners. */
function getRecurrentRound(call: Call) {
  const { instance, environment, round, person } = playOf(call);
  const { target = 0, counted = {} } = round.goal ?? {};
  const users = environment.members
    .filter(({ competition_profile }) => competition_profile === 'jogador')
    .map(({ user_id }) => {
      const numDone = counted[user_id] ?? 0;
      const percent = target ? Math.min(100, Math.round((100 * numDone) / target)) : 0;
      return { user_id, numDone, percent, score: Math.round((round.points * percent) / 100) };
    })
    .sort((one, other) => other.numDone - one.numDone)
    .map((user, index) => {
      const { name, thumb: image } = findPerson(instance, user.user_id);
      return { ...user, name, image, position: index + 1 };
    });
  const own = users.find(({ user_id }) => user_id === person.user_id);
  return legacyDocument({
    ROUND: { name: round.name, description: round.description },
    CURRENTUSER: own && { ...omit(own, ['user_id']), goal: target },
    RANKING: { USER: users.map((user) => omit(user, ['user_id', 'numDone'])) },
  });
}

export const goals: Family = { people: { 'GET /ws/getRecurrentRound.aspx': getRecurrentRound } };
