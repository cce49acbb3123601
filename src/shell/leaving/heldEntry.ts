/** Browsers number the entries of their history; for the others the router does, all but typed addresses. */
const entryNumber = () =>
  window.navigation?.currentEntry?.index ?? (window.history.state as { idx?: number } | null)?.idx;

/** Whether the entry before one is ours, too, rather than another page or site. */
export const isEntryBefore = (number: number) =>
  window.navigation ? window.navigation.entries()[number - 1]?.sameDocument === true : number > 0;

/** The address of an entry, if the browser tells it. */
export const addressOfEntry = (number: number) => window.navigation?.entries()[number]?.url;

/** `history.go` counts what people have opened within a frame, too, and would lead back there alone. */
function goBy(steps: number) {
  const entry = window.navigation?.entries()[(entryNumber() ?? 0) + steps];
  if (!entry) return window.history.go(steps);
  // Somebody who has gone on meanwhile is not led back.
  const { committed, finished } = window.navigation.traverseTo(entry.key);
  void Promise.allSettled([committed, finished]);
}

/**
 * Of several steps at once the browser tells one after the other, or only of the last, or not at all when they end where
 * they began.
 */
const SETTLED_MS = 30;
const UNTOLD_MS = 400;

let number = 0;
let isReturning = false;
let mayPass = false;
/** the entry that only repeats the one before it */
let repeated: number | undefined;
let timer: ReturnType<typeof setTimeout>;
const stepsAway = () => (entryNumber() ?? number + 1) - number;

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

/** The entry of the browser's history that people are on, and the ways back to it and on from it. */
export const heldEntry = {
  /** People have come to an address; gives the number of its entry. */
  arrive() {
    const known = entryNumber();
    number = known ?? number + 1;
    if (known === undefined) window.history.replaceState({ ...window.history.state, idx: number }, '');
    return number;
  },
  /**
   * For what Back is to close on the first page of a visit, where it would leave the application without telling it: the
   * page gets a second entry.
   */
  addBehind() {
    if (isEntryBefore(number)) return;
    window.history.pushState({ ...window.history.state, idx: number + 1 }, '');
    repeated = heldEntry.arrive();
  },
  isRepeated: () => number === repeated,
  stepsAway,
  goBackHere,
  /** Calls back once the browser is where people are. */
  whenHere(act: () => void) {
    if (isReturning) setTimeout(() => heldEntry.whenHere(act), SETTLED_MS);
    else act();
  },
  /** Goes on, past those who hold the history. */
  leaveBy(steps: number) {
    heldEntry.whenHere(() => {
      mayPass = true;
      goBy(steps);
    });
  },
  /** What a move that the browser tells of is a part of. */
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
