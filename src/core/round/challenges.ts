import { isPassing } from '../http/apiError';
import { webServiceRequest } from '../http/httpClients';
import { asList, isTrue, type OneOrMany } from '../legacy';
import { sendOnce } from '../requests/sendOnce';
import type { AppThunk } from '../store/store';
import { loadCompetitionRoundAsync } from './loads';
import type { Challenge } from './payload';
import { selectRoundChallenge } from './selectors';

type Id = string | number;

interface ChallengeIds {
  customerId: Id;
  competitionId: Id;
  roundId: Id;
  /** the learner */
  userId: Id;
}

export interface ChallengeCandidate {
  id: string;
  name: string;
  canBeChallenged: string;
  avatar?: string;
}

/**
 * Finds colleagues whom the learner may challenge, by a part of their name or, without one, all. The
 * service's limit also counts colleagues who can't be challenged.
 */
export const getUsersToChallenge =
  (
    customerId: Id,
    userId: Id,
    competitionId: Id,
    roundId: Id,
    filter: string,
    top = 5,
  ): AppThunk<Promise<ChallengeCandidate[]>> =>
  async (_, getState) => {
    const { status, data } = await webServiceRequest<{
      // spelled this way by the service
      ROOT?: { CHALLANGE?: { USER?: OneOrMany<ChallengeCandidate> } };
    }>(
      {
        url: '/getUsersToChallenge.aspx',
        params: { customerId, userId, competitionId, roundId, top, filter, returnFormat: 'json' },
      },
      getState,
    );
    if (status !== 200) {
      throw new Error('Ocorreu um erro ao obter os usuários para desafiar, tente novamente mais tarde.');
    }
    return asList(data.ROOT?.CHALLANGE?.USER).filter(({ canBeChallenged }) => isTrue(canBeChallenged));
  };

/** Limits on the colleagues that are searched for a free one: first a few, then everybody. */
const SEARCHED = [100, 1_000_000];

/** Whether there is a colleague whom the learner may challenge. */
export const hasFreeColleague =
  (customerId: Id, userId: Id, competitionId: Id, roundId: Id): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    for (const top of SEARCHED) {
      const free = await dispatch(getUsersToChallenge(customerId, userId, competitionId, roundId, '', top));
      if (free.length) return true;
    }
    return false;
  };

const setChallenge =
  ({ customerId, competitionId, roundId, userId }: ChallengeIds, challenged: Id): AppThunk<Promise<void>> =>
  async (_, getState) => {
    const { status, data } = await webServiceRequest<{ ROOT?: { RETURN?: { sucess?: string } } }>(
      {
        url: '/setChallenge.aspx',
        writes: true,
        params: {
          customerId,
          competitionId,
          roundId,
          challenger: userId,
          challenged,
          challengeID: 0,
          returnFormat: 'json',
        },
      },
      getState,
    );
    if (status !== 200 || !isTrue(data.ROOT?.RETURN?.sucess)) {
      throw new Error('Ocorreu um erro ao confirmar o desafio, tente novamente mais tarde.');
    }
  };

/** Asks the service for the learner's current challenge over a module. */
const findChallenge =
  ({ customerId, competitionId, roundId, userId }: ChallengeIds): AppThunk<Promise<Challenge | undefined>> =>
  async (dispatch) => {
    const response = await dispatch(loadCompetitionRoundAsync(customerId, userId, competitionId, roundId));
    const challenge = selectRoundChallenge(response);
    return challenge.status ? challenge : undefined;
  };

/**
 * Challenges a colleague over a module. Each learner has one challenge: if the service refuses a second one,
 * the existing challenge is returned, whoever started it.
 */
export const challengeColleague =
  (ids: ChallengeIds, challenged: Id): AppThunk<Promise<Challenge>> =>
  async (dispatch) => {
    const sending = {
      name: `challenge ${ids.roundId}`,
      what: String(challenged),
      send: (): AppThunk<Promise<Challenge>> => async () => {
        await dispatch(setChallenge(ids, challenged));
        return { status: 'challenger' };
      },
      find: () => findChallenge(ids),
    };
    try {
      return await dispatch(sendOnce(sending));
    } catch (failure) {
      const standing = isPassing(failure) ? undefined : await dispatch(findChallenge(ids));
      if (!standing) throw failure;
      return standing;
    }
  };
