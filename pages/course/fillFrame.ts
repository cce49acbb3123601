/**
 * Loads a page into a frame, and removes the sign of loading behind it, which pages without a background
 * show.
 */
export function fillFrame(frame: HTMLIFrameElement, address: string) {
  frame.addEventListener('load', () => document.body.classList.add('isLoaded'));
  frame.src = address;
}
