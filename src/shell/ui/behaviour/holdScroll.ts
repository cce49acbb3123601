const RETRY_MS = 100;
const OWN_MOVES = ['wheel', 'touchmove', 'pointerdown', 'keydown'];

/**
 * Scrolls an element to `offset`, and repeats this while the element's content is still loading, unless
 * people scroll themselves.
 */
export function holdScroll(find: () => Element | null, offset: number, isComplete = () => true) {
  const ending = new AbortController();
  function step() {
    const scroller = find();
    if (!scroller) return;
    scroller.scrollTop = offset;
    if (Math.abs(scroller.scrollTop - offset) < 1 && isComplete()) ending.abort();
  }
  const timer = setInterval(step, RETRY_MS);
  ending.signal.addEventListener('abort', () => clearInterval(timer));
  for (const type of OWN_MOVES) {
    window.addEventListener(type, () => ending.abort(), { capture: true, signal: ending.signal });
  }
  step();
  return { isHeld: () => !ending.signal.aborted, letGo: () => ending.abort() };
}
