import { sendBridgeMessage } from './bridge';

const hostWindow = (): Window | undefined =>
  window.opener ?? (window.parent === window ? undefined : window.parent);

/**
 * Tells the page that opened or frames the application, such as a company's learning system. Nobody knows which one that
 * is, so only what anybody may hear is told.
 */
export function tellHostWindow(message: string, param: unknown) {
  const host = hostWindow();
  if (host) sendBridgeMessage(message, param, { window: host, origin: '*' });
}
