/** Address of a background picture in a `style` attribute. */
const DRAWN = /url\("([^"]+)"\)/;

const arrival = (address: string) =>
  new Promise<unknown>((resolve, reject) => {
    const picture = new Image();
    picture.onload = resolve;
    picture.onerror = reject;
    picture.src = address;
  });

/** Browsers only request a failed picture again if its attribute is set again. */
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
    // Changes the element only once the picture is in the browser's cache, so that the element doesn't
    // flicker.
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

/** Loads missing pictures again when the network returns. Returns a function that ends this. */
export function bringLostPictures() {
  window.addEventListener('online', renew);
  return () => window.removeEventListener('online', renew);
}
