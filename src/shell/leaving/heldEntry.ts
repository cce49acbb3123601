/**
 * The router's number of the current history entry. The browser's own numbers change when it drops old
 * entries.
 */
const entryNumber = () => (window.history.state as { idx?: number } | null)?.idx;

let number = entryNumber() ?? 0;
let address = window.location.href;
let isReturning = false;
let mayPass = false;
/**
 * Number of the extra history entry that repeats the first page of a visit, so that Back can close an open
 * dialog there.
 */
let repeated: number | undefined;
let timer: ReturnType<typeof setTimeout>;

const currentNumber = () => entryNumber() ?? number;
const stepsAway = () => currentNumber() - number;

/**
 * Finds a history entry by the number (`idx`) that the router stores in its state. Undefined in browsers
 * without the Navigation API.
 */
function entryAt(wanted: number) {
  const index = window.navigation?.currentEntry?.index ?? 0;
  return window.navigation?.entries()[index + wanted - currentNumber()];
}

/** Whether the previous entry of the browser's history belongs to this application. */
export const isEntryBefore = (wanted: number) =>
  window.navigation ? entryAt(wanted - 1)?.sameDocument === true : wanted > 0;

/** Undefined in browsers without the Navigation API. */
export const addressOfEntry = (wanted: number) => entryAt(wanted)?.url;

/** Uses the Navigation API where possible, because `history.go` also counts the entries of frames. */
function goBy(steps: number) {
  const entry = entryAt(currentNumber() + steps);
  if (!entry) return window.history.go(steps);
  // Ignores both promises, which reject if people navigate again before this step has finished.
  const { committed, finished } = window.navigation.traverseTo(entry.key);
  void Promise.allSettled([committed, finished]);
}

/** Milliseconds after the last press of Back or Forward until the browser is sent back to the shown page. */
const SETTLED_MS = 30;
/** Milliseconds until the history entry is checked again, because browsers don't report every move. */
const UNTOLD_MS = 400;

function goBackHere(pause = SETTLED_MS) {
  isReturning = true;
  clearTimeout(timer);
  timer = setTimeout(() => {
    const steps = stepsAway();
    isReturning = steps !== 0;
    if (!isReturning) return;
    goBy(-steps);
    goBackHere(UNTOLD_MS);
  }, pause);
}

/**
 * Remembers the history entry of the shown page. If people press Back but then stay on the page, the browser
 * goes back to this entry.
 */
export const heldEntry = {
  /** Call this after each navigation. Returns the number of the shown page's history entry. */
  arrive() {
    number = entryNumber() ?? number;
    address = window.location.href;
    return number;
  },
  /**
   * Gives the current history entry a number if the router has not done so, for example because people have
   * typed the page's address.
   */
  numberTyped() {
    if (entryNumber() !== undefined) return;
    const idx = window.location.href === address ? number : number + 1;
    window.history.replaceState({ ...window.history.state, idx }, '');
  },
  /**
   * Adds a second history entry for the page on which a visit begins. Without it, Back would leave the
   * application instead of closing an open dialog.
   */
  addBehind() {
    if (isEntryBefore(number)) return;
    window.history.pushState({ ...window.history.state, idx: number + 1 }, '');
    repeated = heldEntry.arrive();
  },
  isRepeated: () => number === repeated,
  /** Whether Back would leave the application. */
  isFirst: () => number === repeated || !isEntryBefore(number),
  stepsAway,
  goBackHere,
  /** Calls `act` once the browser has returned to the shown page's entry. */
  whenHere(act: () => void) {
    if (isReturning) setTimeout(() => heldEntry.whenHere(act), SETTLED_MS);
    else act();
  },
  /** Moves through the history without asking about unsaved work. */
  leaveBy(steps: number) {
    heldEntry.whenHere(() => {
      mayPass = true;
      goBy(steps);
    });
  },
  /**
   * Tells why the browser has moved through its history: "return" because of `goBackHere`, "leave" because of
   * `leaveBy`, undefined because people pressed Back or Forward.
   */
  takeMove(): 'return' | 'leave' | undefined {
    if (isReturning) return 'return';
    if (!mayPass) return undefined;
    mayPass = false;
    return 'leave';
  },
  forget() {
    clearTimeout(timer);
    isReturning = false;
  },
};
