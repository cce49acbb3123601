import { isTouchDevice } from '~/core/device/platform';
import { focusableIn } from './focusable';
import { handFocusOn } from './heldKeys';

interface Place {
  parent: Node;
  before: Node | null;
}

/** Where something stood before these changes took it away, perhaps with what was around it. */
function lostPlace(control: Node, known: Place | undefined, changes: MutationRecord[]) {
  let place = known;
  for (const { target, removedNodes, previousSibling } of changes) {
    for (const removed of removedNodes) {
      if (removed === place?.before || removed.contains(place?.parent ?? control)) {
        place = { parent: target, before: previousSibling };
      }
    }
  }
  return place;
}

/** A field would open the keyboard of a phone. */
const TYPED_INTO = 'input:not([type="checkbox"], [type="radio"]), textarea, [contenteditable]';

/** A control that opens something as soon as it has the focus doesn't get it from here. */
const isWelcome = (control: HTMLElement) =>
  !control.closest('.Help') && !(isTouchDevice() && control.matches(TYPED_INTO));

const isBefore = (one: Node, other: Node) =>
  Boolean(one.compareDocumentPosition(other) & Node.DOCUMENT_POSITION_FOLLOWING);

/** What stands next: a control, or the sign that something is on its way there. */
function nextFrom({ parent, before }: Place, scope: HTMLElement): HTMLElement | undefined {
  // A dialog may itself lie in the page's main part.
  const main = scope.querySelector<HTMLElement>('main:not([hidden] *)');
  const region = main?.contains(parent) ? main : scope;
  const isAfter = (element: Element) => isBefore(before ?? parent, element) && !before?.contains(element);
  const controls = focusableIn(region).filter(isWelcome);
  const control = controls.find(isAfter);
  const waiting = [...region.querySelectorAll<HTMLElement>('.Spinner:not(.Spinner--fullscreen)')].find(
    isAfter,
  );
  if (waiting && (!control || isBefore(waiting, control))) return waiting;
  return control ?? controls.at(-1) ?? main ?? undefined;
}

interface KeepFocusOptions {
  /** false while another element keeps the focus, such as a dialog above */
  isInForce: () => boolean;
  /** has the focus when nothing else can take it */
  start?: HTMLElement;
}

/**
 * Hands on the focus when the control that has it leaves the page, as a pressed button does that has done its work:
 * people go on from where it stood. The result ends that.
 */
export function keepFocus(scope: HTMLElement, { isInForce, start }: KeepFocusOptions) {
  let control = scope.contains(document.activeElement) ? (document.activeElement as Node) : undefined;
  let place: Place | undefined;
  const isNowhere = () => document.activeElement === document.body;

  function note({ target }: FocusEvent) {
    if (!isInForce()) return;
    control = target as Node;
    place = undefined;
  }
  /** A press on an empty place leaves the control. */
  function forget({ target }: FocusEvent) {
    setTimeout(() => {
      if (control === target && isNowhere() && control?.isConnected) control = undefined;
    });
  }
  function handOn() {
    if (!isNowhere() || !isInForce()) return;
    const next = (place && nextFrom(place, scope)) ?? start;
    place = undefined;
    if (next && next.tabIndex < 0) next.tabIndex = -1;
    if (next) handFocusOn(next);
  }
  const changes = new MutationObserver((records) => {
    if (control) place = lostPlace(control, place, records);
    // Between two controls the focus is nowhere for a moment, and a field may change as it is left.
    if (isNowhere()) setTimeout(handOn);
  });

  scope.addEventListener('focusin', note);
  scope.addEventListener('focusout', forget);
  changes.observe(scope, { childList: true, subtree: true });
  return () => {
    changes.disconnect();
    scope.removeEventListener('focusin', note);
    scope.removeEventListener('focusout', forget);
  };
}
