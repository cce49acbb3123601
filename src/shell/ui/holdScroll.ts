const RETRY_MS = 100;
const OWN_MOVES = ['wheel', 'touchmove', 'pointerdown', 'keydown'];

/**
 * Brings something that scrolls to an offset. While it is still too short for that, or not yet `isComplete`, it tries
 * again, unless somebody moves about by themselves. The result tells whether it is still at it, and gives up.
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
