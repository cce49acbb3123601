import { openWhenKnown, SHELL_SCHEME } from '~/core/addresses/addresses';
import { appConfig } from '~/core/config';
import { isNativeApp } from '~/core/device/nativeShell';
import { serverlessRequest } from '~/core/http/httpClients';
import { logFailure } from '~/core/log';
import type { AppThunk } from '~/core/store/store';

/**
 * Opens the training platform for administrators. The back end creates their account there and returns a key
 * for signing in.
 */
export const openTraining = (): AppThunk<Promise<void>> => async (_, getState) => {
  const { signOnAddress, webAppAddress } = appConfig().trainingPortal ?? {};
  if (!signOnAddress) return;
  const request = { url: signOnAddress, method: 'post' } as const;
  await openWhenKnown(async () => {
    const { data } = await serverlessRequest<{ result: { key: string } }>(request, getState);
    const site = isNativeApp() ? `${SHELL_SCHEME}//` : webAppAddress;
    return `${site}#/login?key=${encodeURIComponent(data.result.key)}`;
  }).catch(logFailure);
};
