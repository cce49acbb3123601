/** The window that opened or frames the application. */
export const hostWindow = (): Window | undefined =>
  window.opener ?? (window.parent === window ? undefined : window.parent);

/** Whether a page of this site frames the application, directly or through other frames. */
export function isFramedByOwnSite(): boolean {
  for (let frame: Window = window; frame !== frame.parent; ) {
    frame = frame.parent;
    try {
      if (frame.location.origin === window.location.origin) return true;
    } catch {
      // Reading the address of another site's frame throws, so the search goes on with the next frame.
    }
  }
  return false;
}

/** Sends a message to the surrounding page. That can belong to anybody, so send only public data. */
export const tellHostWindow = (message: string, param: unknown) =>
  hostWindow()?.postMessage(JSON.stringify({ message, param }), '*');
