/** What the other system offers to every course, by SCORM 1.2. */
interface ScormApi {
  LMSInitialize(none: ''): unknown;
  LMSGetValue(element: string): unknown;
  LMSSetValue(element: string, value: string): unknown;
  LMSCommit(none: ''): unknown;
  LMSFinish(none: ''): unknown;
}

declare global {
  interface Window {
    /** the way to what the other system keeps about its learner; without such a system nothing is read or written */
    otherSystem: OtherSystem;
  }
}

const HIGHEST = 7;

/** Windows of other sites may be on the way, and refuse to be looked into. */
function apiIn(frame: Window): ScormApi | undefined {
  try {
    return (frame as { API?: ScormApi }).API;
  } catch {
    return undefined;
  }
}

function apiAbove(start: Window): ScormApi | undefined {
  let current = start;
  for (let level = 0; level <= HIGHEST; level += 1) {
    const api = apiIn(current);
    // A window that was closed meanwhile has none.
    const above: Window | null = current.parent;
    if (api || !above || above === current) return api;
    current = above;
  }
  console.error('Error finding API -- too deeply nested.');
}

/** It lies in a window around this page, or around the one that has opened it. */
function findApi(): ScormApi | undefined {
  const opener: Window | null = window.opener ?? window.top?.opener;
  const api = apiAbove(window) ?? (opener ? apiAbove(opener) : undefined);
  if (!api) console.error('Unable to find an API adapter.');
  return api;
}

class OtherSystem {
  private api: ScormApi | undefined;
  private isOpen = false;

  /** What goes wrong over there must not keep the course from opening. */
  private ask(question: (api: ScormApi) => unknown): unknown {
    try {
      return this.api && question(this.api);
    } catch (error) {
      console.error(error);
    }
  }

  /** Some systems have their part ready only when the whole page is. */
  start() {
    this.api = findApi();
    this.ask((api) => api.LMSInitialize(''));
    this.isOpen = true;
  }

  read = (element: string) => String(this.ask((api) => api.LMSGetValue(element)) ?? '');

  write(element: string, value: string) {
    this.ask((api) => api.LMSSetValue(element, value));
  }

  commit() {
    this.ask((api) => api.LMSCommit(''));
  }

  end() {
    if (this.isOpen) this.ask((api) => api.LMSFinish(''));
    this.isOpen = false;
  }
}

window.otherSystem = new OtherSystem();

export {};
