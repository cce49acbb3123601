/**
 * Fills and positions one box that all modules' places share. Its content comes from the `en-`
 * attributes of the element passed to `show`, not from the module list, so those attributes must
 * be written first. `show` replaces the content, reveals the box and then lets `place` measure it;
 * `hide` merely adds a class, and the box stays in the document for the next use.
 */
const STARS = [1, 2, 3];
const MARGIN = 10;

const WORDS: Record<string, { start: string; end: string; points: string }> = {
  pt: { start: 'início', end: 'término', points: 'pontos' },
  en: { start: 'start', end: 'end', points: 'points' },
  es: { start: 'inicio', end: 'fin', points: 'puntos' },
};
/**
 * `pt-BR` and `pt-PT` both give `pt`; a language without an entry, such as `fr-FR`, gets the
 * Portuguese words.
 */
const words = WORDS[navigator.language.slice(0, 2)] ?? WORDS.pt!;

function part(element: string, className: string, ...content: (Node | string)[]) {
  const block = document.createElement('div');
  block.className = className;
  block.setAttribute('js-element', element);
  block.append(...content);
  return block;
}

let box: HTMLElement | undefined;

function place(spot: HTMLElement, container: HTMLElement) {
  if (!box) return;
  const { offsetTop, offsetLeft, offsetWidth, offsetHeight } = spot;
  // The box goes above the place unless it is too tall for that. With a box 120 high, a place at
  // 300 puts it at 180, while a place at 80 that is 40 high puts it below, at 120.
  const isBelow = offsetTop < box.offsetHeight;
  box.style.top = `${isBelow ? offsetTop + offsetHeight : offsetTop - box.offsetHeight}px`;
  const centered = offsetLeft + (offsetWidth - box.offsetWidth) / 2;
  // In a container 1000 wide, a box of 240 centered on a place at 900 with width 60 would span 810
  // to 1050. It is therefore aligned with the place's right edge and starts at 720. This case wins
  // over the left margin.
  const isOutside = centered + box.offsetWidth > container.clientWidth;
  const left = centered < MARGIN ? offsetLeft : centered;
  box.style.left = `${isOutside ? offsetLeft + offsetWidth - box.offsetWidth : left}px`;
}

/** Box with information about a module, next to its place on the page. */
export const RoundInfos = {
  show(container: HTMLElement, spot: HTMLElement) {
    const read = (name: string) => spot.getAttribute(`en-${name}`) ?? '';
    box ??= container.appendChild(part('boxInfos', 'box-infos hide'));
    const status = read('status-class');
    const hasStars = read('show-stars') === 'true' && read('stars') !== '';
    const stars = STARS.map((star) => {
      const element = part('star', star <= Number(read('stars')) ? 'ico-stroke ico-fill' : 'ico-stroke');
      element.setAttribute('js-index', String(star));
      return element;
    });
    box.replaceChildren(
      part('title', `box-title ${status} bg-color`, read('name')),
      part('status', `status ${status} status-color`, read('status-text')),
      part(
        'infos',
        'infos',
        `${words.start}: ${read('start-date')}`,
        document.createElement('br'),
        `${words.end}: ${read('end-date')}`,
      ),
      part('stars', `aproveitamento${hasStars ? '' : ' hide'}`, ...stars),
      part(
        'score',
        `score ${status} status-color${read('showscore') === 'true' ? '' : ' hide'}`,
        `${read('score')} ${words.points}`,
      ),
      part('attempts', 'attempts'),
    );
    // Must come before `place`, because an element that isn't displayed measures 0 and would be
    // positioned wrongly.
    box.classList.remove('hide');
    place(spot, container);
  },
  hide: () => box?.classList.add('hide'),
};
