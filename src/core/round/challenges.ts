import { webServiceRequest } from '../http/httpClients';
import { asList, isTrue, type OneOrMany } from '../legacy';
import type { AppThunk } from '../store/store';

type Id = string | number;

export interface ChallengeCandidate {
  id: string;
  name: string;
  canBeChallenged: string;
  avatar?: string;
}

/** Colleagues who may be challenged over a module, by a part of their name. */
export const getUsersToChallenge =
  (
    customerId: Id,
    userId: Id,
    competitionId: Id,
    roundId: Id,
    filter: string,
  ): AppThunk<Promise<ChallengeCandidate[]>> =>
  async (_, getState) => {
    const { status, data } = await webServiceRequest<{
      // The service spells it so.
      ROOT?: { CHALLANGE?: { USER?: OneOrMany<ChallengeCandidate> } };
    }>(
      {
        url: '/getUsersToChallenge.aspx',
        params: { customerId, userId, competitionId, roundId, top: 5, filter, returnFormat: 'json' },
      },
      getState,
    );
    if (status !== 200) {
      throw new Error('Ocorreu um erro ao obter os usuários para desafiar, tente novamente mais tarde.');
    }
    return asList(data.ROOT?.CHALLANGE?.USER).filter(({ canBeChallenged }) => isTrue(canBeChallenged));
  };

export const setChallenge =
  (
    customerId: Id,
    competitionId: Id,
    roundId: Id,
    challenger: Id,
    challenged: Id,
  ): AppThunk<Promise<unknown>> =>
  async (_, getState) => {
    const { status, data } = await webServiceRequest<{ ROOT?: { RETURN?: { sucess?: string } } }>(
      {
        url: '/setChallenge.aspx',
        writes: true,
        params: {
          customerId,
          competitionId,
          roundId,
          challenger,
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
    return data;
  };
