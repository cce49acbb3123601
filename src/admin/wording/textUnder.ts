const plain = (text: string) => text.replace(/\s+/g, ' ').trim();

/** Which keys gave the texts on the page. */
export class TextNotes {
  private readonly keys = new Map<string, Set<string>>();

  note(key: string, text: string) {
    const own = plain(text);
    this.keys.set(own, (this.keys.get(own) ?? new Set()).add(key));
  }

  /** The keys behind a text of the page. Around it may stand a number or a colon; a text with markup lies in pieces. */
  keysOf(shown: string): string[] {
    const text = plain(shown);
    const exact = this.keys.get(text);
    if (exact) return [...exact];
    const isPartOf = (noted: string) =>
      (noted.includes('<') && text.length > 3 && noted.includes(text)) ||
      (text.includes(noted) && !/\p{L}/u.test(text.replace(noted, '')));
    return [...this.keys].flatMap(([noted, keys]) => (isPartOf(noted) ? [...keys] : []));
  }
}

/** The text that lies under the pointer; beside it a control is pressed as ever. */
export function textUnder({
  target,
  clientX: x,
  clientY: y,
}: MouseEvent): { text: string; range?: Range } | undefined {
  if (!(target instanceof Element)) return;
  // What says what belongs into an empty field is a text, too.
  if (target.matches(':placeholder-shown')) return { text: target.getAttribute('placeholder') ?? '' };
  for (const node of target.childNodes) {
    if (node.nodeType !== Node.TEXT_NODE || !node.nodeValue?.trim()) continue;
    const range = document.createRange();
    range.selectNodeContents(node);
    const isHit = [...range.getClientRects()].some(
      ({ left, right, top, bottom }) => x >= left && x <= right && y >= top && y <= bottom,
    );
    if (isHit) return { text: node.nodeValue, range };
  }
}
