/** Browsers number the entries of their history; for the others the router does, all but typed addresses. */
export const entryNumber = () =>
  window.navigation?.currentEntry?.index ?? (window.history.state as { idx?: number } | null)?.idx;

/** Whether the entry before one is ours, too, rather than another page or site. */
export const isEntryBefore = (number: number) =>
  window.navigation ? window.navigation.entries()[number - 1]?.sameDocument === true : number > 0;

/** The address of an entry, if the browser tells it. */
export const addressOfEntry = (number: number) => window.navigation?.entries()[number]?.url;

/**
 * Of several steps at once the browser tells one after the other, or only of the last, or not at all when they end where
 * they began.
 */
const SETTLED_MS = 30;
const UNTOLD_MS = 400;

/** The entry of the browser's history that people are on, and the ways back to it and on from it. */
export function createHeldEntry() {
  let number = 0;
  let isReturning = false;
  let mayPass = false;
  let timer: ReturnType<typeof setTimeout>;
  const stepsAway = () => (entryNumber() ?? number + 1) - number;

  function goBackHere(pause = SETTLED_MS) {
    isReturning = true;
    clearTimeout(timer);
    timer = setTimeout(() => {
      const steps = stepsAway();
      isReturning = steps !== 0;
      if (!isReturning) return;
      window.history.go(-steps);
      goBackHere(UNTOLD_MS);
    }, pause);
  }

  return {
    number: () => number,
    isAt(entry: number) {
      number = entry;
    },
    stepsAway,
    goBackHere,
    /** Goes on, past those who hold the history. */
    leaveBy(steps: number) {
      if (isReturning) {
        setTimeout(() => this.leaveBy(steps), SETTLED_MS);
        return;
      }
      mayPass = true;
      window.history.go(steps);
    },
    /** What a move that the browser tells of is a part of. */
    takeMove(): 'return' | 'leave' | undefined {
      if (isReturning) return 'return';
      if (!mayPass) return undefined;
      mayPass = false;
      return 'leave';
    },
    forget: () => clearTimeout(timer),
  };
}
