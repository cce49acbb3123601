import { type RefObject, useEffect, useEffectEvent } from 'react';
import { useParams } from 'react-router';
import { appConfig } from '~/core/config';
import { selectSession } from '~/core/store/auth';
import { type AppThunk, useAppDispatch } from '~/core/store/store';
import {
  registerMessageHandler,
  sendBridgeMessage,
  startMessageListener,
  stopMessageListener,
} from '~/core/windows/bridge';
import type { BridgePeer } from '~/core/windows/messenger';

/**
 * Passes the session to the outside page in a frame when that page asks for it. Other windows, and pages of
 * other origins, get nothing.
 */
export function useTokenRequests(
  frame: RefObject<HTMLIFrameElement | null>,
  /** Address of the framed page; undefined while the frame is empty. */
  address: string | undefined,
  /** Further data for the page. */
  details: Record<string, unknown>,
) {
  const dispatch = useAppDispatch();
  const { competitionId } = useParams();
  const origin = address && new URL(address).origin;

  const handOver =
    (to: BridgePeer): AppThunk =>
    (_, getState) => {
      const { accessToken, userId, customerId } = selectSession(getState());
      const { BASE_APP_URL } = appConfig().application;
      const token = {
        accessToken,
        userId,
        customerId,
        competitionId,
        ...details,
        orvaneEnvironment: BASE_APP_URL,
        s3OrvaneEnvironment: `${appConfig().s3.BASE_BUCKET_URL}/${customerId}`,
      };
      sendBridgeMessage('retrieveAccessToken', token, to);
    };
  const answer = useEffectEvent((to: BridgePeer) => dispatch(handOver(to)));

  useEffect(() => {
    if (!origin) return;
    startMessageListener([origin], () => frame.current?.contentWindow);
    registerMessageHandler('requestAccessToken', (_, sender) => answer(sender));
    return stopMessageListener;
  }, [frame, origin]);
}
