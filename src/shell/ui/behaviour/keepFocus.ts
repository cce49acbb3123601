import { isTouchDevice } from '~/core/device/platform';
import { focusableIn } from './focusable';
import { handFocusOn } from './heldKeys';

interface Place {
  parent: Node;
  before: Node | null;
}

/** Finds the former place of a removed control, even if its surroundings were removed, too. */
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

/** Fields that open a phone's keyboard when they receive the focus. */
const TYPED_INTO = 'input:not([type="checkbox"], [type="radio"]), textarea, [contenteditable]';

/**
 * Whether a control may receive the focus automatically. Help buttons open on focus, and text fields open a
 * phone's keyboard.
 */
const isWelcome = (control: HTMLElement) =>
  !control.closest('.Help') && !(isTouchDevice() && control.matches(TYPED_INTO));

const isBefore = (one: Node, other: Node) =>
  Boolean(one.compareDocumentPosition(other) & Node.DOCUMENT_POSITION_FOLLOWING);

/** Finds the next control, or a spinner before it, because a new control may appear there. */
function nextFrom({ parent, before }: Place, scope: HTMLElement): HTMLElement | undefined {
  // Only looks for `main` inside `scope`, because a dialog may itself be inside the page's `main`.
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
  /** gets the focus if there is no other control */
  start?: HTMLElement;
}

/**
 * Focuses the next control when the focused one disappears, such as a button after its click. Returns a
 * function that stops this behaviour.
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
  /** Forgets a control that lost the focus because people clicked an empty area. */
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
    // Waits, because the focus may only be moving to another control.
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
