import { sortBy } from 'es-toolkit';

const plain = (text: string) => text.replace(/\s+/g, ' ').trim();

type Keys = Map<string, Set<string>>;

/** Matches a size limit such as "50 MB", which upload fields show after their translated text. */
const SIZE = /\d\s*[kMG]B\b/;

function keysIn(texts: Keys, text: string): string[] {
  const exact = texts.get(text);
  if (exact) return [...exact];
  const isPartOf = (noted: string) =>
    (noted.includes('<') && text.length > 3 && noted.includes(text)) ||
    (text.includes(noted) && !/\p{L}/u.test(text.replace(noted, '').replace(SIZE, '')));
  return [...texts].flatMap(([noted, keys]) => (isPartOf(noted) ? [...keys] : []));
}

/** Remembers which translation keys the texts of the page come from. */
export class TextNotes {
  private keys: Keys = new Map();
  private earlier: Keys = new Map();

  note(key: string, text: string) {
    const own = plain(text);
    this.keys.set(own, (this.keys.get(own) ?? new Set()).add(key));
  }

  /**
   * Moves the translation keys noted so far to `earlier`, before the page's texts are translated again.
   * Notices are not translated again, so `keysOf` still needs their keys.
   */
  begin() {
    this.earlier = new Map([...this.earlier, ...this.keys]);
    this.keys = new Map();
  }

  /** All texts of the page with their translation keys, sorted by text. */
  all() {
    const texts = [...this.keys].flatMap(([label, keys]) => [...keys].map((id) => ({ id, label })));
    return sortBy(texts, [({ label }) => label.toLowerCase()]);
  }

  /**
   * Finds the translation keys of a shown text. Numbers or a colon may stand around the text, and a text with
   * markup is shown in pieces.
   */
  keysOf(shown: string): string[] {
    const text = plain(shown);
    const now = keysIn(this.keys, text);
    return now.length > 0 ? now : keysIn(this.earlier, text);
  }
}

/**
 * Elements under the pointer. A file input covers the box with its own label, so the elements below count
 * too.
 */
const elementsUnder = (target: Element, x: number, y: number) =>
  target.matches('input[type=file]')
    ? document.elementsFromPoint(x, y).filter((element) => target.parentElement?.contains(element))
    : [target];

/** The text under the pointer. Clicks beside a text keep their usual effect. */
export function textUnder({
  target,
  clientX: x,
  clientY: y,
}: MouseEvent): { text: string; range?: Range } | undefined {
  if (!(target instanceof Element)) return;
  // In an empty field, people see the placeholder, so a click on the field edits that text.
  if (target.matches(':placeholder-shown')) return { text: target.getAttribute('placeholder') ?? '' };
  for (const node of elementsUnder(target, x, y).flatMap(({ childNodes }) => [...childNodes])) {
    if (node.nodeType !== Node.TEXT_NODE || !node.nodeValue?.trim()) continue;
    const range = document.createRange();
    range.selectNodeContents(node);
    const isHit = [...range.getClientRects()].some(
      ({ left, right, top, bottom }) => x >= left && x <= right && y >= top && y <= bottom,
    );
    if (isHit) return { text: node.nodeValue, range };
  }
}
