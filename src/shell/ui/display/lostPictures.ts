/** The address in the style of an icon, a person or whatever else is drawn behind something. */
const DRAWN = /url\("([^"]+)"\)/;

const arrival = (address: string) =>
  new Promise<unknown>((resolve, reject) => {
    const picture = new Image();
    picture.onload = resolve;
    picture.onerror = reject;
    picture.src = address;
  });

/** Browsers ask again for a picture only when it is named anew. */
function nameAnew(element: Element, attribute: 'src' | 'style') {
  const value = element.getAttribute(attribute) ?? '';
  element.removeAttribute(attribute);
  element.getBoundingClientRect();
  element.setAttribute(attribute, value);
}

function renew() {
  for (const image of document.images) {
    if (image.complete && !image.naturalWidth && image.src) nameAnew(image, 'src');
  }
  const waiting = new Map<string, Promise<unknown>>();
  for (const element of document.querySelectorAll<HTMLElement>('[style*="url("]')) {
    const address = DRAWN.exec(element.style.cssText)?.[1];
    if (!address) continue;
    const arriving = waiting.get(address) ?? arrival(address);
    waiting.set(address, arriving);
    // By then it is at hand, so that nothing blinks.
    arriving.then(
      () => nameAnew(element, 'style'),
      () => undefined,
    );
  }
  for (const sheet of document.querySelectorAll('body style')) {
    const { textContent } = sheet;
    sheet.textContent = textContent;
  }
}

/** Brings pictures that the network has held back as soon as it is there again. The result ends that. */
export function bringLostPictures() {
  window.addEventListener('online', renew);
  return () => window.removeEventListener('online', renew);
}
