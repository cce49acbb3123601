import { sendBridgeMessage } from './bridge';
import { trustedOrigins } from './session/trustedRedirect';

const hostWindow = (): Window | undefined =>
  window.opener ?? (window.parent === window ? undefined : window.parent);

/**
 * Tells the page that opened or frames the application, such as a company's learning system. Where it comes from
 * cannot be asked, so the message goes out once for each origin that may be it; browsers deliver no other.
 */
export function tellHostWindow(message: string, param: unknown) {
  const host = hostWindow();
  if (!host) return;
  for (const origin of trustedOrigins()) sendBridgeMessage(message, param, { window: host, origin });
}
