import { webServiceRequest } from '~/core/http/httpClients';
import { isNativeApp } from '~/core/nativeShell';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';

interface OutsideRoundAnswer {
  is_completed: boolean;
  /** a text for the learner */
  message: string;
}

/** Asks a customer's own page whether a module counts as completed now. */
export const finishOutsideRound =
  (activityId: string, roundId: string, competitionId: string): AppThunk<Promise<OutsideRoundAnswer>> =>
  async (_, getState) => {
    const { status, data } = await webServiceRequest<OutsideRoundAnswer>(
      {
        url: '/externals/TobrelUniversity.aspx',
        writes: true,
        params: {
          ...selectIdentity(getState()),
          activityId,
          roundId,
          competitionId,
          returnFormat: 'json',
          isRunningInApp: isNativeApp(),
        },
      },
      getState,
    );
    if (status !== 200) throw new Error('Ocorreu um erro ao salvar, tente novamente mais tarde.');
    return data;
  };
