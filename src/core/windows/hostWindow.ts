import { sendBridgeMessage } from './bridge';

/** The page that opened or frames the application. */
export const hostWindow = (): Window | undefined =>
  window.opener ?? (window.parent === window ? undefined : window.parent);

/** Whether a page of this very site frames the application, however many frames lie between them. */
export function isFramedByOwnSite(): boolean {
  for (let frame: Window = window; frame !== frame.parent; ) {
    frame = frame.parent;
    try {
      if (frame.location.origin === window.location.origin) return true;
    } catch {
      // Another site's page does not tell where it is.
    }
  }
  return false;
}

/** It may be any, such as a company's learning system: only what everybody may hear is told. */
export function tellHostWindow(message: string, param: unknown) {
  const host = hostWindow();
  if (host) sendBridgeMessage(message, param, { window: host, origin: '*' });
}
