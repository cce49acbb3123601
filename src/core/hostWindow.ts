import { sendBridgeMessage } from './bridge';

/** The page that opened or frames the application. */
export const hostWindow = (): Window | undefined =>
  window.opener ?? (window.parent === window ? undefined : window.parent);

/** It may be any, such as a company's learning system: only what everybody may hear is told. */
export function tellHostWindow(message: string, param: unknown) {
  const host = hostWindow();
  if (host) sendBridgeMessage(message, param, { window: host, origin: '*' });
}
