import type { RefObject } from 'react';
import { useStore } from 'react-redux';
import { useParams } from 'react-router';
import { appConfig } from '~/core/config';
import { selectSession } from '~/core/store/auth';
import type { AppStore } from '~/core/store/store';
import { useFrameMessages } from '~/core/windows/useFrameMessages';

/**
 * Passes the session to the outside page in a frame when that page asks for it. Other windows, and pages of
 * other origins, get nothing.
 */
export function useTokenRequests(
  frame: RefObject<HTMLIFrameElement | null>,
  /** Address of the framed page; undefined while the frame is empty. */
  address: string | undefined,
  /** Further fields of the message that the framed page gets, such as `languageId`. */
  details: Record<string, unknown>,
) {
  const { getState } = useStore() as AppStore;
  const { competitionId } = useParams();
  useFrameMessages(frame, address ?? '', {
    requestAccessToken: () => {
      const { accessToken, userId, customerId } = selectSession(getState());
      const token = {
        accessToken,
        userId,
        customerId,
        competitionId,
        ...details,
        orvaneEnvironment: appConfig().application.BASE_APP_URL,
        s3OrvaneEnvironment: `${appConfig().s3.BASE_BUCKET_URL}/${customerId}`,
      };
      return ['retrieveAccessToken', token];
    },
  });
}
