/*
 * Adds the chat script that the configuration assigns to a company, and draws nothing.
 */
import { useEffect } from 'react';
import { appConfig } from '~/core/config';
import { logFailure } from '~/core/log';
import { addScript } from './addScript';

/** Chat that some companies offer to their own people. */
export function JivoChatLoader({ customerId }: { customerId?: string }) {
  const { address, widgetCodes = {} } = appConfig().companyChat ?? {};
  // Without a company, or for one that has no code in the configuration, this is falsy and no
  // script is requested.
  const code = customerId && widgetCodes[customerId];
  useEffect(() => {
    if (address && code)
      addScript(`${address}/widget/${encodeURIComponent(code)}`, 'jivochat-script-loader').catch(logFailure);
  }, [address, code]);
  return null;
}
