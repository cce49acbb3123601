/** The router numbers the entries of a visit; the browser's own numbers change when it drops its oldest entries. */
const entryNumber = () => (window.history.state as { idx?: number } | null)?.idx;

let number = entryNumber() ?? 0;
let address = window.location.href;
let isReturning = false;
let mayPass = false;
/** the entry that only repeats the one before it */
let repeated: number | undefined;
let timer: ReturnType<typeof setTimeout>;

const currentNumber = () => entryNumber() ?? number;
const stepsAway = () => currentNumber() - number;

/** An entry by its number, in browsers that list them. */
function entryAt(wanted: number) {
  const index = window.navigation?.currentEntry?.index ?? 0;
  return window.navigation?.entries()[index + wanted - currentNumber()];
}

/** Whether the entry before one is ours, too, rather than another page or site. */
export const isEntryBefore = (wanted: number) =>
  window.navigation ? entryAt(wanted - 1)?.sameDocument === true : wanted > 0;

/** The address of an entry, if the browser tells it. */
export const addressOfEntry = (wanted: number) => entryAt(wanted)?.url;

/** `history.go` counts what people have opened within a frame, too, and would lead back there alone. */
function goBy(steps: number) {
  const entry = entryAt(currentNumber() + steps);
  if (!entry) return window.history.go(steps);
  // People who have gone on meanwhile are not led back.
  const { committed, finished } = window.navigation.traverseTo(entry.key);
  void Promise.allSettled([committed, finished]);
}

/**
 * Of several steps at once the browser tells one after the other, or only of the last, or not at all when they end where
 * they began.
 */
const SETTLED_MS = 30;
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

/** The entry of the browser's history that people are on, and the ways back to it and on from it. */
export const heldEntry = {
  /** People have come to an address; gives the number of its entry. */
  arrive() {
    number = entryNumber() ?? number;
    address = window.location.href;
    return number;
  },
  /** Numbers the entry of a typed address, which the router counts on. A link to the same address adds no entry. */
  numberTyped() {
    if (entryNumber() !== undefined) return;
    const idx = window.location.href === address ? number : number + 1;
    window.history.replaceState({ ...window.history.state, idx }, '');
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
  /** Whether Back would leave the application. */
  isFirst: () => number === repeated || !isEntryBefore(number),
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
