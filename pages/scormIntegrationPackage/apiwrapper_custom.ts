/** SCORM 1.2 functions of the learning system that plays this package. */
interface ScormApi {
  LMSInitialize(none: ''): unknown;
  LMSGetValue(element: string): unknown;
  LMSSetValue(element: string, value: string): unknown;
  LMSCommit(none: ''): unknown;
  LMSFinish(none: ''): unknown;
}

declare global {
  interface Window {
    /**
     * Reads and writes the learner's data in the learning system that plays this package. Does nothing if
     * there is no such system.
     */
    otherSystem: OtherSystem;
  }
}

const HIGHEST = 7;

/** Windows of other sites throw an error when their properties are read. */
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
    // Closed windows have no parent.
    const above: Window | null = current.parent;
    if (api || !above || above === current) return api;
    current = above;
  }
  console.error('Error finding API -- too deeply nested.');
}

/**
 * Looks for the learning system's functions in the windows around this page, then around the page that opened
 * it.
 */
function findApi(): ScormApi | undefined {
  const opener: Window | null = window.opener ?? window.top?.opener;
  const api = apiAbove(window) ?? (opener ? apiAbove(opener) : undefined);
  if (!api) console.error('Unable to find an API adapter.');
  return api;
}

class OtherSystem {
  private api: ScormApi | undefined;
  private isOpen = false;

  /** Errors of the learning system that runs this package must not keep the course from opening. */
  private ask(question: (api: ScormApi) => unknown): unknown {
    try {
      return this.api && question(this.api);
    } catch (error) {
      console.error(error);
    }
  }

  /** Call this after the page has loaded, because some systems are only ready then. */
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
