import { act, screen, waitFor } from '@testing-library/react';
import type { UserEvent } from '@testing-library/user-event';
import { Outlet, useLocation } from 'react-router';
import { expect } from 'vitest';
import { sendOfflineAnswers } from '~/core/round/sendOfflineAnswers';
import { useWaitingAnswers } from '~/core/round/useWaitingAnswers';
import { dismissAlert } from '~/core/store/ui';
import { Activity } from '~/player/Activity';
import { GlobalAlert } from '~/shell/theme/GlobalAlert';
import { openScreens } from './openScreens';
import type { startWorld } from './world';

/** Sends waiting answers, as the header above a learner's pages does. */
function Sender() {
  useWaitingAnswers(useLocation().pathname.includes('/round/'));
  return null;
}

/** Opens a module. The history contains the first track of its environment. */
export function playRound(
  world: Awaited<ReturnType<typeof startWorld>>,
  roundId: number,
  customerId?: string,
  login?: string,
) {
  const withSender = (
    <>
      <Sender />
      <Outlet />
      <GlobalAlert />
    </>
  );
  const children = [
    { path: '/competition/:competitionId/round/:roundId', element: <Activity /> },
    { path: '/competition/:competitionId/round/:roundId/:attemptId', element: <Activity /> },
    { path: '/competition/:competitionId/track/:trackId', element: <h1>Trilha</h1> },
    { path: '/loginform', element: <h1>Entrar</h1> },
  ];
  const competitionId = Math.floor(roundId / 10_000);
  const environment = `/competition/${competitionId}`;
  return openScreens({
    ...{ world, customerId, login },
    routes: [{ element: withSender, children }],
    addresses: [`${environment}/track/${competitionId}01`, `${environment}/round/${roundId}`],
  });
}

/** Opens a module with a time limit and starts it. */
export async function playTimedRound(...place: Parameters<typeof playRound>) {
  const visit = await playRound(...place);
  await visit.user.click(await screen.findByRole('button', { name: 'Iniciar módulo' }));
  await waitFor(() => expect(visit.router.state.location.pathname).toMatch(/round\/\d+\/\d+$/));
  return visit;
}

/** Presses the confirm button as soon as the activity on the screen can be confirmed. */
export async function confirmWhenReady(user: UserEvent) {
  const button = () => screen.getByTestId('Activity__Confirm');
  await waitFor(() => expect(button().getAttribute('aria-disabled')).toBeNull());
  await user.click(button());
}

/** Agrees to send what the learner has answered offline, and waits until that is sent. */
export async function sendGivenOffline({ store }: Awaited<ReturnType<typeof startWorld>>) {
  const run = store.dispatch(sendOfflineAnswers());
  const question = () => store.getState().ui.alert;
  await waitFor(() => expect(question()?.message).toMatch(/enquanto estava offline/));
  act(() => {
    question()?.onConfirm?.();
    store.dispatch(dismissAlert());
  });
  await run;
}
