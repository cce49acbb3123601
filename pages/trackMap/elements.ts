export function block(className: string, ...content: (Node | string)[]): HTMLElement {
  const element = document.createElement('div');
  element.className = className;
  element.append(...content);
  return element;
}

const pictures = new WeakMap<HTMLElement, string>();

/** Skips unchanged pictures, which are slow to set because of their size. */
export function setPicture(element: HTMLElement, picture: string) {
  if (pictures.get(element) === picture) return;
  pictures.set(element, picture);
  element.style.backgroundImage = picture;
}

/** Makes `elements` the only children of `parent`, in this order. Elements that don't move keep the focus. */
export function arrange(parent: HTMLElement, elements: HTMLElement[]) {
  for (const old of [...parent.children]) if (!elements.includes(old as HTMLElement)) old.remove();
  elements.forEach((element, index) => {
    if (parent.children[index] !== element) parent.insertBefore(element, parent.children[index] ?? null);
  });
}
