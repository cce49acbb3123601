/** A block with a style class, and what is in it. */
export function block(className: string, ...content: (Node | string)[]): HTMLElement {
  const element = document.createElement('div');
  element.className = className;
  element.append(...content);
  return element;
}

const pictures = new WeakMap<HTMLElement, string>();

/** Pictures are large, so an element is given the same one only once. */
export function setPicture(element: HTMLElement, picture: string) {
  if (pictures.get(element) === picture) return;
  pictures.set(element, picture);
  element.style.backgroundImage = picture;
}

/** Puts these in their order into the parent. What stands there already is not touched, and keeps the focus. */
export function arrange(parent: HTMLElement, elements: HTMLElement[]) {
  for (const old of [...parent.children]) if (!elements.includes(old as HTMLElement)) old.remove();
  elements.forEach((element, index) => {
    if (parent.children[index] !== element) parent.insertBefore(element, parent.children[index] ?? null);
  });
}
