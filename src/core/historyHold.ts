type Hold = (event: PopStateEvent) => void;

let current: Hold | undefined;

// Browsers tell the window's listeners in the order in which they came, so this one must be there before the router's.
window.addEventListener('popstate', (event) => current?.(event), true);

/** Hears of Back and Forward before the router, and may keep it from hearing. The result ends that. */
export function holdHistory(hold: Hold) {
  current = hold;
  return () => {
    if (current === hold) current = undefined;
  };
}
