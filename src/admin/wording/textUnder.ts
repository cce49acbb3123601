import { sortBy } from 'es-toolkit';

const plain = (text: string) => text.replace(/\s+/g, ' ').trim();

type Keys = Map<string, Set<string>>;

/** A size such as "50 MB" may stand beside a text. */
const SIZE = /\d\s*[kMG]B\b/;

function keysIn(texts: Keys, text: string): string[] {
  const exact = texts.get(text);
  if (exact) return [...exact];
  const isPartOf = (noted: string) =>
    (noted.includes('<') && text.length > 3 && noted.includes(text)) ||
    (text.includes(noted) && !/\p{L}/u.test(text.replace(noted, '').replace(SIZE, '')));
  return [...texts].flatMap(([noted, keys]) => (isPartOf(noted) ? [...keys] : []));
}

/** Which keys gave the texts on the page. */
export class TextNotes {
  private keys: Keys = new Map();
  private earlier: Keys = new Map();

  note(key: string, text: string) {
    const own = plain(text);
    this.keys.set(own, (this.keys.get(own) ?? new Set()).add(key));
  }

  /** The page is about to be drawn anew. What it showed before counts only for what is not drawn again, such as a notice. */
  begin() {
    this.earlier = new Map([...this.earlier, ...this.keys]);
    this.keys = new Map();
  }

  /** Each text of the page with its key, by the alphabet. */
  all() {
    const texts = [...this.keys].flatMap(([label, keys]) => [...keys].map((id) => ({ id, label })));
    return sortBy(texts, [({ label }) => label.toLowerCase()]);
  }

  /** The keys behind a text of the page. Around it may stand a number or a colon; a text with markup lies in pieces. */
  keysOf(shown: string): string[] {
    const text = plain(shown);
    const now = keysIn(this.keys, text);
    return now.length > 0 ? now : keysIn(this.earlier, text);
  }
}

/** What is under the pointer: an input for files covers the box that says what it is for. */
const elementsUnder = (target: Element, x: number, y: number) =>
  target.matches('input[type=file]')
    ? document.elementsFromPoint(x, y).filter((element) => target.parentElement?.contains(element))
    : [target];

/** The text that lies under the pointer; beside it a control is pressed as ever. */
export function textUnder({
  target,
  clientX: x,
  clientY: y,
}: MouseEvent): { text: string; range?: Range } | undefined {
  if (!(target instanceof Element)) return;
  // What says what belongs into an empty field is a text, too.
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
